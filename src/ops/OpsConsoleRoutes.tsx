/*
 * Builds the routes of the console from the user's rights and the feature flags. `route` yields
 * one entry or none for a page, so `allowed` holds just what this user may open. That one list
 * feeds both the router and the redirect to the first page, which keeps the two in step. Users
 * without `isOps` are sent to the customers instead. The pages are imported dynamically through
 * `lazyScreen`.
 */
import { type ReactNode, useEffect } from "react";
import { Navigate } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { watchTypedText } from "~/services/session/unfinishedWork";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { canManageUsers } from "./canManageUsers";

const AccountRoutes = lazyScreen(() => import("~/account/AccountRoutes"), "AccountRoutes");
const UserSettingsRouter = lazyScreen(() => import("~/user-settings/UserSettingsRouter"), "UserSettingsRouter");
const DealerSearchPage = lazyScreen(() => import("./search/DealerSearchPage"), "DealerSearchPage");
const AccountActivationPage = lazyScreen(() => import("./dealers/AccountActivationPage"), "AccountActivationPage");
const MergeDealersPage = lazyScreen(() => import("./dealers/MergeDealersPage"), "MergeDealersPage");
const TransferLocationPage = lazyScreen(() => import("./dealers/TransferLocationPage"), "TransferLocationPage");
/**
 * Several pages share the module `deviceToolPages`; the second argument names the export to take
 * from it.
 */
const CacheBusterPage = lazyScreen(() => import("./devices/deviceToolPages"), "CacheBusterPage");
const ChangeCloudServerUrlPage = lazyScreen(() => import("./devices/ChangeCloudServerUrlPage"), "ChangeCloudServerUrlPage");
const DownloadLogsPage = lazyScreen(() => import("./devices/deviceToolPages"), "DownloadLogsPage");
const ManualEntryPage = lazyScreen(() => import("./devices/deviceToolPages"), "ManualEntryPage");
const QueueAgentAppUpdatePage = lazyScreen(() => import("./devices/deviceToolPages"), "QueueAgentAppUpdatePage");
const RevokeCertificatePage = lazyScreen(() => import("./devices/deviceToolPages"), "RevokeCertificatePage");
const DriverApprovalPage = lazyScreen(() => import("./drivers/DriverApprovalPage"), "DriverApprovalPage");
const DriverSubmissionPage = lazyScreen(() => import("./drivers/DriverSubmissionPage"), "DriverSubmissionPage");
const FirmwareUpdatesPage = lazyScreen(() => import("./firmware/FirmwareUpdatesPage"), "FirmwareUpdatesPage");
const DealerLocationsPage = lazyScreen(() => import("./subscriptions/locationPages"), "DealerLocationsPage");
const SubscribedLocationsPage = lazyScreen(() => import("./subscriptions/locationPages"), "SubscribedLocationsPage");

/**
 * These are full paths that begin with `base`. The prefix is cut off only where the routes are
 * handed to the router.
 */
const { base, children: pages } = RoutePath.ops;

/**
 * Returns a list so that a refused page vanishes when the lists are flattened. A right that is
 * `undefined` counts as refused.
 */
const route = (path: string, isAllowed: boolean | undefined, element: ReactNode) => (isAllowed ? [{ path, element }] : []);

/** The console of the service's own staff. A page that one of them may not open draws nothing, unless staff start there. */
export function OpsConsoleRoutes() {
  const user = useUserDetails();
  // Runs once on mount; React takes whatever the function returns as the cleanup for unmounting.
  useEffect(watchTypedText, []);
  // The flags are read before the early return for other users, because React needs the same hooks
  // in the same order on every render.
  const [hasFirmwareTool] = useSplitTreatment(FeatureFlag.opsToolOsPromotion);
  const [hasDevTools] = useSplitTreatment(FeatureFlag.opsToolPhaseTwo);
  const [hasLogs] = useSplitTreatment(FeatureFlag.opsToolLogs);

  // The order matters, since the first entry left is the page where the user starts. Someone who
  // may not search, activate or merge but has the firmware flag starts on the firmware updates.
  // The list cannot be empty, because the user settings and the subscribed locations are open to
  // all staff. Some device tools need both a flag and a right.
  const allowed = [
    route(pages.searchDealers, user.canSearchDealers, <DealerSearchPage />),
    route(pages.generateActivationLink, user.canGenerateActivationLink, <AccountActivationPage />),
    route(pages.mergeDealers, user.canMergeDealers, <MergeDealersPage />),
    route(pages.osPromotion, hasFirmwareTool, <FirmwareUpdatesPage />),
    route(pages.submitKTDriver, user.canSubmitKTDriver, <DriverSubmissionPage />),
    route(pages.approveKTDriver, user.canApproveKTDriver, <DriverApprovalPage />),
    route(pages.subscriptions, user.canManageSubscriptions, <DealerSearchPage />),
    route(`${pages.account}/*`, canManageUsers(user), <AccountRoutes />),
    route(`${pages.userSettings}/*`, true, <UserSettingsRouter />),
    route(`${pages.locations}/:companyId`, user.canManageSubscriptions, <DealerLocationsPage />),
    route(pages.transferLocation, user.canChangePartnerOfRecord, <TransferLocationPage />),
    route(pages.subscribedLocations, true, <SubscribedLocationsPage />),
    route(pages.deviceSettingsCacheBuster, hasDevTools, <CacheBusterPage />),
    route(pages.queueProAppUpdate, hasDevTools && user.canUseDeviceTypeFirmwareTool, <QueueAgentAppUpdatePage />),
    route(pages.changeCloudServerUrl, hasDevTools && user.canUpdateDeviceEnvironment, <ChangeCloudServerUrlPage />),
    route(pages.manualEntry, hasDevTools && user.canPrepopulateCvm, <ManualEntryPage />),
    route(pages.revokeCertificate, hasDevTools && user.canRevokePkiCertificate, <RevokeCertificatePage />),
    route(pages.downloadLogs, hasLogs, <DownloadLogsPage />),
  ].flat();
  // On Back, while staff act for a dealer.
  if (!user.isOps) return <Navigate replace to={RoutePath.customers} />;

  // The wildcard belongs to the route pattern and not to an address, so it is removed before
  // navigating. The search path redirects here only for users who may not search. It then has no
  // entry in `allowed`, so the redirect cannot lead back to itself.
  const toFirstPage = <Navigate replace to={allowed[0].path.replace("/*", "")} />;
  // Signing in and the end of an impersonation lead to the search, whatever the user's rights.
  const starts = [base, ...(user.canSearchDealers ? [] : [pages.searchDealers])].map((path) => ({ path, element: toFirstPage }));
  // The router wants paths relative to `base`: with `/ops` as the base, `/ops/merge` becomes
  // `merge` and `/ops` itself becomes the empty path. The last entry catches whatever did not
  // match, including pages this user may not open, and draws nothing.
  return (
    <GeneratedRoutes
      config={[
        ...[...starts, ...allowed].map(({ path, element }) => ({ path: path.slice(base.length + 1), element })),
        { path: "*", element: null },
      ]}
    />
  );
}
