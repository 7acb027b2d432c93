/*
 * Decides which account pages a user can reach, and what frame stands around them. One feature
 * flag chooses between the current frame and the older header, each with its own list of tabs;
 * further flags and the user shape the tabs and pages within. Loading and two redirects are
 * settled first, in an order that matters. The tabs and the frameless pages then go to
 * `GeneratedRoutes` as two entries with empty paths, so neither adds anything to the address.
 */
import { matchPath, Navigate, useLocation } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUser } from "~/services/session/UserContext";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { accountRoot, usersAddress } from "./accountAddress";
import { type AccountTabEntry, buildAccountTabs, buildLegacyAccountTabs } from "./frame/buildAccountTabs";

const AccountFrame = lazyScreen(() => import("./frame/AccountFrame"), "AccountFrame");
const AccountHeader = lazyScreen(() => import("./frame/older/AccountHeader"), "AccountHeader");
const AddEditUserPage = lazyScreen(() => import("./user-editor/AddEditUserPage"), "AddEditUserPage");
const GroupEditorPage = lazyScreen(() => import("./groups/editor/GroupEditorPage"), "GroupEditorPage");
const CustomerCoverageDetails = lazyScreen(() => import("./coverage/CustomerCoverageDetails"), "CustomerCoverageDetails");
const TransferOwnershipPage = lazyScreen(() => import("./ownership/TransferOwnershipPage"), "TransferOwnershipPage");
const TransferOwnership = lazyScreen(() => import("./ownership/older/TransferOwnership"), "TransferOwnership");

/**
 * Kept apart from the company's pages because these are the only frameless ones that an ops user
 * gets.
 */
const userPages: RouteConfigEntry[] = [
  { path: "add-user", element: <AddEditUserPage /> },
  { path: "edit-user/:userId", element: <AddEditUserPage /> },
];

/** A company's pages that show without the frame's title and tabs. The tabs themselves are in `buildAccountTabs`. */
const companyPages = (isUINewAccountSection: boolean): RouteConfigEntry[] => [
  ...userPages,
  { path: "add-group/*", element: <GroupEditorPage /> },
  { path: "edit-group/:groupId/*", element: <GroupEditorPage /> },
  { path: "customer-coverage/:customerId/:locationId", element: <CustomerCoverageDetails /> },
  { path: "transfer-ownership/:groupId?", element: isUINewAccountSection ? <TransferOwnershipPage /> : <TransferOwnership /> },
];

/**
 * Takes only what a route needs and leaves behind anything else that a tab entry carries.
 */
const toRoute = ({ path, element }: AccountTabEntry): RouteConfigEntry => ({ path, element });

export function AccountRoutes() {
  const { user } = useUser();
  const { pathname } = useLocation();
  const [hasCurrentFrame, areFlagsReady] = useSplitTreatment(FeatureFlag.ktInternationalAccounts);
  const [isUINewAccountSection] = useSplitTreatment(FeatureFlag.uiNewAccountSection);
  const [shouldHaveAccountManagementTab] = useSplitTreatment(FeatureFlag.snowSubscriptionCodeScreen);
  const isOps = user?.isOps;

  // Must come before the redirects. A flag that has not arrived could pass for one that is off,
  // and send away a user whom the current frame would admit.
  if (!areFlagsReady) return <LoadingScreen />;
  // The current frame admits users without this permission too; only the older one turns them
  // away.
  if (!user?.canViewAccountsNav && !hasCurrentFrame) return <Navigate replace to="/#" />;
  // An ops user at "/account/add-user" is sent to "/ops/account/add-user". The root for ops must
  // itself begin with /ops, or the new address would not match and the redirect would repeat.
  if (isOps && !matchPath(`${accountRoot(isOps)}/*`, pathname)) return <Navigate replace to={`/ops${pathname}`} />;

  const choices = { user, isUINewAccountSection, shouldHaveAccountManagementTab };
  // In the older frame the bare address has no page of its own and leads on to the users. The
  // current frame gets its entries from `buildAccountTabs` alone.
  const frame: RouteConfigEntry = hasCurrentFrame
    ? { path: "", element: <AccountFrame />, subPaths: buildAccountTabs(choices).map(toRoute) }
    : {
        path: "",
        element: <AccountHeader />,
        subPaths: [{ path: "", element: <Navigate replace to={usersAddress(isOps)} /> }, ...buildLegacyAccountTabs(choices).map(toRoute)],
      };

  // The fallback is the account's root only for a company user in the current frame; ops users and
  // the older frame fall back to the list of users.
  return (
    <GeneratedRoutes
      config={[frame, { path: "", subPaths: isOps ? userPages : companyPages(isUINewAccountSection) }]}
      isRoot={false}
      fallbackRoute={hasCurrentFrame && !isOps ? accountRoot() : usersAddress(isOps)}
    />
  );
}
