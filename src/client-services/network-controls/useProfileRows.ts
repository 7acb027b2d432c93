/*
 * Builds the rows of the profile list, each with its schedules and with flags for a command under
 * way. One read fetches the profiles and then the schedules of each, side by side. Pausing,
 * resuming and deleting go through the same record's `write`, along with a function that turns the
 * list into what the command leaves, so the rows can change without asking for everything again.
 */
import { useCommand } from "~/ui/writes/useCommand";
import { useOpeningQuery } from "../useOpeningQuery";
import { getWirelessSchedules } from "./schedules/scheduleRequests";
import type { WirelessSchedule } from "./schedules/WirelessSchedule";
import {
  deleteWirelessProfile,
  getWirelessProfiles,
  type ProfileAction,
  profileRecord,
  runWirelessProfileAction,
  type WirelessProfile,
  wirelessProfilesUrl,
} from "./wirelessProfiles";

/** `schedules` is absent where they could not be read. */
type ListedProfile = WirelessProfile & { schedules?: WirelessSchedule[] };
export type ProfileRow = ListedProfile & { isRunningAction: boolean; isDeleting: boolean };

async function withSchedules(profile: WirelessProfile): Promise<ListedProfile> {
  // A failed read of one profile's schedules is caught here. Otherwise `Promise.all` below would
  // reject and the whole list would be lost.
  const answer = await getWirelessSchedules({ wirelessProfileId: profile.wirelessProfileId }).catch(() => undefined);
  return { ...profile, schedules: answer?.data.items };
}

export const storedProfiles = (customerId: string) =>
  profileRecord(customerId, [wirelessProfilesUrl, customerId], async () =>
    Promise.all((await getWirelessProfiles({ customerId })).map(withSchedules)),
  );

/** The customer's profiles as the list shows them, and its actions. */
export function useProfileRows(customerId: string) {
  const stored = storedProfiles(customerId);
  const read = useOpeningQuery(stored);
  // Two separate commands, so a pause under way does not mark its row as being deleted.
  const actions = useCommand<string>();
  const deletions = useCommand<string>();

  function onRunAction({ wirelessProfileId, action }: ProfileAction) {
    const status = action === "pause" ? "PAUSED" : "RESUMED";
    actions.run({
      asked: wirelessProfileId,
      // For "pause" the matching profile gets the status "PAUSED", while the others and their
      // schedules stay as they are.
      send: () =>
        stored.write(
          () => runWirelessProfileAction({ wirelessProfileId, action }),
          (profiles) => profiles.map((one) => (one.wirelessProfileId === wirelessProfileId ? { ...one, status } : one)),
        ),
      failure: "Profile action failed. Please try again.",
    });
  }

  function onDeleteProfile(wirelessProfileId: string) {
    deletions.run({
      asked: wirelessProfileId,
      send: () =>
        stored.write(
          () => deleteWirelessProfile(wirelessProfileId),
          (profiles) => profiles.filter((one) => one.wirelessProfileId !== wirelessProfileId),
        ),
      success: "Wireless Profile successfully deleted.",
      failure: "Wireless Profile could not be deleted.",
    });
  }

  // The rows are empty until the first answer and also after a failure, so `read` is returned too
  // for telling these from a customer without profiles.
  const rows = (read.currentData ?? []).map(
    (profile): ProfileRow => ({
      ...profile,
      isRunningAction: actions.underWay.includes(profile.wirelessProfileId),
      isDeleting: deletions.underWay.includes(profile.wirelessProfileId),
    }),
  );
  return { read, rows, onRunAction, onDeleteProfile };
}
