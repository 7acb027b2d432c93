import { failureText } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import {
  isWrongPassword,
  type MasterPriority,
  useGetOrbControllerCredentialsQuery,
  useGetOrbMasterPriorityQuery,
  useGetOrbTimeZoneSettingsQuery,
  useUpdateOrbControllerCredentialsMutation,
  useUpdateOrbMasterPriorityMutation,
} from "./managedController.slice";
import { lastAnswer } from "./useManagedControllerList";

const NO_CONTROLLER = "Primary master deviceId is not available";

const macOrEmpty = (choice = "") => (choice === "none" ? "" : choice);

/** The preferred controllers and the controller's login. Both updates send nothing when nothing differs, and reject when they fail. */
export function useMasterControllerCredentials({ masterWapDeviceId: deviceId = "", skip = false } = {}) {
  const options = { skip: skip || !deviceId };
  const priorityRead = useGetOrbMasterPriorityQuery({ deviceId }, options);
  const loginRead = useGetOrbControllerCredentialsQuery({ deviceId }, options);
  const timeZoneRead = useGetOrbTimeZoneSettingsQuery({ deviceId }, options);
  const [sendPriority, priorityWrite] = useUpdateOrbMasterPriorityMutation();
  const [sendLogin, loginWrite] = useUpdateOrbControllerCredentialsMutation();
  const priority = lastAnswer(priorityRead);
  const { masterMac, secondMasterMac } = priority ?? {};
  const { username, password } = lastAnswer(loginRead) ?? {};

  async function updateMasterPriority(chosen: MasterPriority) {
    if (!deviceId) throw new Error(NO_CONTROLLER);
    const next = { masterMac: macOrEmpty(chosen.masterMac), secondMasterMac: macOrEmpty(chosen.secondMasterMac) };
    if (priority && next.masterMac === (masterMac ?? "") && next.secondMasterMac === (secondMasterMac ?? "")) return;
    const { error } = await sendPriority({ deviceId, ...next });
    if (error) throw new Error(failureText(error, "Failed to update master priority", ["ownMessage"]));
  }

  async function updateDeviceCredentials(next: { username: string; password: string }) {
    if (!deviceId) throw new Error(NO_CONTROLLER);
    if (next.username === username && next.password === password) return;
    const { data, error } = await sendLogin({ deviceId, username: next.username, oldPassword: password ?? "", newPassword: next.password });
    if (error || isWrongPassword(data)) throw new Error("Failed to update system credentials priority");
  }

  const timeZoneSettings = lastAnswer(timeZoneRead);
  return {
    data: { masterMac, secondMasterMac, username, password, timeZoneSettings, updateMasterPriority, updateDeviceCredentials },
    isLoading: [priorityRead, loginRead, timeZoneRead].some(isFirstLoad),
    isFetching: priorityWrite.isLoading || loginWrite.isLoading,
  };
}
