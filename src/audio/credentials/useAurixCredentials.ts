/*
 * Joins the read of a device's credentials with the command that saves them, for the page to show.
 * The state of the opening read decides whether texts, a failure or nothing yet is reported.
 */
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { storedCredentials, useGetAurixCredentialsV1Query, usePostAurixCredentialsV1Mutation } from "./credentials.slice";

/** Both texts are empty until this visit's own read has answered. */
export function useAurixCredentials(deviceId: string) {
  const read = useGetAurixCredentialsV1Query({ deviceId }, ON_OPENING);
  const opening = useReadOnOpening(read);
  const [postCredentials] = usePostAurixCredentialsV1Mutation();
  const command = useCommand();
  // `currentData` is undefined while a changed `deviceId` is being read, whereas `data` would
  // still hold the previous device's login.
  const stored = opening === "answered" ? read.currentData : undefined;

  return {
    username: stored?.username ?? "",
    password: stored?.password ?? "",
    isLoading: opening === "waiting",
    hasFailed: opening === "failed",
    reload: read.refetch,
    isSaving: command.isBusy,
    saveCredentials: (username: string, password: string) =>
      command.run({
        // `unwrap` turns a refused write into a rejection, without which the promise would resolve
        // even on failure.
        send: () => storedCredentials(deviceId).write(() => postCredentials({ deviceId, username, password }).unwrap()),
        success: "Credentials saved",
        failure: "Failed to save credentials",
      }),
  };
}
