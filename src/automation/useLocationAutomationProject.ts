import { skipToken } from "@reduxjs/toolkit/query";
import { useGetAccountsAutomationV2Query } from "~/services/slices/accountsAutomationV2.slice";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllersV1.slice";

export type AutomationProjectDetails = { deviceId: string; projectType: string; isRegistered: boolean };

/** The automation project that deleting something at this location would orphan: one row, or none. */
export function useLocationAutomationProject(locationId = "") {
  const accounts = useGetAccountsAutomationV2Query(locationId ? { locationId } : skipToken, { refetchOnMountOrArgChange: 10 });
  const account = accounts.currentData?.account;
  const isProjectRegistered = Boolean(account?.hasRegisteredController);
  const controllers = useGetAutomationControllersV1Query(account && !isProjectRegistered ? { locationId } : skipToken);

  const deviceId = isProjectRegistered ? account?.controllerId : controllers.currentData?.items.find((item) => item.hasProject)?.deviceId;
  const automationProjectDetails: AutomationProjectDetails[] = deviceId
    ? [{ deviceId, projectType: account?.projectType ?? "", isRegistered: isProjectRegistered }]
    : [];
  return { automationProjectDetails, isProjectRegistered, isLoading: accounts.isFetching || controllers.isFetching };
}
