import type { ReactNode } from "react";
import { Navigate } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { canManageUsers } from "./canManageUsers";

const UserSettingsRouter = lazyScreen(() => import("~/user-settings/UserSettingsRouter"), "UserSettingsRouter");
const DealerSearchPage = lazyScreen(() => import("./DealerSearchPage"), "DealerSearchPage");

const { base, children: pages } = RoutePath.ops;

function route(path: string, isAllowed: boolean | undefined, page: ReactNode) {
  return { path: path.slice(base.length + 1), element: isAllowed ? page : null };
}

/** The console of the service's own staff. A page that the user may not open draws nothing. */
export function OpsConsoleRoutes() {
  const user = useUserDetails();
  const [hasFirmwareTool] = useSplitTreatment(FeatureFlag.opsToolOsPromotion);
  const [hasDevTools] = useSplitTreatment(FeatureFlag.opsToolPhaseTwo);
  const [hasLogs] = useSplitTreatment(FeatureFlag.opsToolLogs);

  return (
    <GeneratedRoutes
      config={[
        route(base, true, <Navigate replace to={pages.searchDealers} />),
        route(pages.searchDealers, user.canSearchDealers, <DealerSearchPage />),
        route(pages.generateActivationLink, user.canGenerateActivationLink, <NotBuiltYet title="Account Activation" />),
        route(pages.mergeDealers, user.canMergeDealers, <NotBuiltYet title="Merge Dealers" />),
        route(pages.osPromotion, hasFirmwareTool, <NotBuiltYet title="Firmware Updates" />),
        route(pages.submitKTDriver, user.canSubmitKTDriver, <NotBuiltYet title="Driver Submission" />),
        route(pages.approveKTDriver, user.canApproveKTDriver, <NotBuiltYet title="Driver Approval" />),
        route(pages.subscriptions, true, <NotBuiltYet title="Manage Subscriptions" />),
        route(`${pages.account}/*`, canManageUsers(user), <NotBuiltYet title="Account" />),
        route(`${pages.userSettings}/*`, true, <UserSettingsRouter />),
        route(`${pages.locations}/:companyId`, true, <NotBuiltYet title="Dealer Locations" />),
        route(pages.transferLocation, user.canChangePartnerOfRecord, <NotBuiltYet title="Transfer Location" />),
        route(pages.subscribedLocations, true, <NotBuiltYet title="Subscribed Locations" />),
        route(pages.deviceSettingsCacheBuster, hasDevTools, <NotBuiltYet title="Device Settings Cache Buster" />),
        route(pages.queueProAppUpdate, hasDevTools, <NotBuiltYet title="Queue Pro App Update" />),
        route(pages.changeCloudServerUrl, hasDevTools, <NotBuiltYet title="Change Cloud Server URL" />),
        route(pages.manualEntry, hasDevTools && user.canPrepopulateCvm, <NotBuiltYet title="Manual Entry" />),
        route(pages.revokeCertificate, hasDevTools && user.canRevokePkiCertificate, <NotBuiltYet title="Revoke Certificate" />),
        route(pages.downloadLogs, hasLogs, <NotBuiltYet title="Download Logs" />),
        { path: "*", element: null },
      ]}
    />
  );
}
