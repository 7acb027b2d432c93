/*
 * Joins three reads of a location, its devices, its automation account and its automation
 * controllers, into the values that a set-up page needs. Each read reports its own failure, while
 * loading, fetching and error states are combined over all three. Missing answers count as empty
 * lists, so callers should look at isLoading and isError before they take an empty result for a
 * fact.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { projectTypeOf } from "../../projectTypes";

/** What the older set-up page knows of the location. `currentId` is the controller that it has been opened for or has set up. */
export function useSetupPageData(queryType: string, currentId: string) {
  const { locationId } = useLocationIds();
  const deviceList = useGetDevicesV1Query(locationDevicesQuery(locationId), ON_OPENING);
  const accounts = useGetAccountsAutomationV2Query({ locationId }, ON_OPENING);
  const controllerList = useGetAutomationControllersV1Query({ locationId }, ON_OPENING);
  useReadFailureMessage(deviceList, "Unable to retrieve device information");
  useReadFailureMessage(accounts, "Unable to retrieve automation account information");
  useReadFailureMessage(controllerList, "Unable to retrieve automation controller information");

  const devices = deviceList.currentData?.items ?? [];
  const controllers = controllerList.currentData?.items ?? [];
  const account = accounts.currentData?.account;
  // A failed read gives no projects, even if an earlier answer is still at hand.
  const projects = controllerList.isError ? [] : controllers.filter(({ hasProject }) => hasProject);
  // An empty queryType gives no candidates. These entries serve as a filter: what is returned are
  // the matching devices, so a controller that the device list lacks drops out.
  const candidates = controllers.filter((one) => queryType && !one.hasProject && projectTypeOf(one.projectType) === queryType);
  const currentController = projects.find(({ deviceId }) => deviceId === currentId);
  // The account's registration counts for the current controller only if the ids match: with "a"
  // current and "b" in the account, isRegistered is false. Without a current project controller
  // the account's word stands. If the account has no registered controller, the controller's own
  // flag decides.
  const isAccountsController = !currentController || currentController.deviceId === account?.controllerId;
  const reads = [deviceList, accounts, controllerList];

  return {
    accountAnswer: accounts.currentData,
    account,
    hasProject: projects.length > 0,
    candidates: devices.filter((device) => candidates.some(({ deviceId }) => deviceId === device.deviceId)),
    currentDevice: devices.find(({ deviceId }) => deviceId === currentId),
    currentController,
    isRegistered: account?.hasRegisteredController ? isAccountsController : Boolean(currentController?.registered),
    isLoading: reads.some(isFirstLoad),
    isFetching: reads.some((read) => read.isFetching),
    isError: reads.some((read) => read.isError),
    // Reads that succeeded are left alone, so a retry repeats no more than what failed.
    retry() {
      for (const read of reads) if (read.isError) read.refetch();
    },
  };
}
