/*
 * Decides which account tabs a user gets and in which order, for the current frame and for the
 * classic page. Each entry holds what the tab bar needs (id, label, icon, path) together with the
 * element to show at that path. Operations staff get one users tab in both frames; everyone else
 * gets the three shared tabs, then one that belongs to the frame, then one that depends on
 * `shouldHaveAccountManagementTab`. The builders hold no state, so callers work out the flags and
 * pass them in.
 */
import Business from "@mui/icons-material/Business";
import Groups from "@mui/icons-material/Groups";
import ManageAccounts from "@mui/icons-material/ManageAccounts";
import Person from "@mui/icons-material/Person";
import PhoneIphone from "@mui/icons-material/PhoneIphone";
import Place from "@mui/icons-material/Place";
import Storefront from "@mui/icons-material/Storefront";
import type { SvgIconProps } from "@mui/material/SvgIcon";
import type { ComponentType, ReactNode } from "react";
import type { UserDetails } from "~/services/session/UserContext";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The import sits in a callback, so building a tab's element doesn't itself request the module.
 * The string has to match an export of that module, which need not share the file's name, as
 * `ShowroomTab` shows.
 */
const CompanyUsersPage = lazyScreen(() => import("../users/CompanyUsersPage"), "CompanyUsersPage");
const LegacyUsersList = lazyScreen(() => import("../users/LegacyUsersList"), "LegacyUsersList");
const GroupsTab = lazyScreen(() => import("../groups/list/GroupsTab"), "GroupsTab");
const CustomerCoverageTab = lazyScreen(() => import("../coverage/CustomerCoverageTab"), "CustomerCoverageTab");
const CompanyInformationPage = lazyScreen(() => import("../company/CompanyInformationPage"), "CompanyInformationPage");
const LegacyConnectInfoForm = lazyScreen(() => import("../company/older/LegacyConnectInfoForm"), "LegacyConnectInfoForm");
const AccountManagementPage = lazyScreen(() => import("../management/AccountManagementPage"), "AccountManagementPage");
const ShowroomTab = lazyScreen(() => import("../management/older/ShowroomPlansPage"), "ShowroomTab");

/** `path` is a segment below the area's root. */
export type AccountTabEntry = { id: string; label: string; icon: ComponentType<SvgIconProps>; path: string; element: ReactNode };

/**
 * `user` may be missing, in which case the builders treat the visitor as someone outside
 * operations.
 */
type Choices = { user?: Pick<UserDetails, "isOps">; isUINewAccountSection: boolean; shouldHaveAccountManagementTab: boolean };

/**
 * Has no element yet: the company's tab and the operations tab each add their own while sharing
 * label, icon and path.
 */
const usersTab = { id: "account__usersTab", label: "Users", icon: Person, path: "users" };
/**
 * The id comes after the spread so that it replaces the shared one; the path stays "users". This
 * tab shows the older list whatever the section flag says.
 */
const opsUsersTab: AccountTabEntry = { ...usersTab, id: "account__opsUsersTab", element: <LegacyUsersList /> };

/** The tabs that both frames begin with. */
const sharedTabs = (isUINewAccountSection: boolean): AccountTabEntry[] => [
  { ...usersTab, element: isUINewAccountSection ? <CompanyUsersPage /> : <LegacyUsersList /> },
  { id: "account__groupsTab", label: "Groups", icon: Groups, path: "groups", element: <GroupsTab /> },
  {
    id: "account__customerCoverageTab",
    label: "Customer Coverage",
    icon: Place,
    path: "customer-coverage",
    element: <CustomerCoverageTab />,
  },
];

const companyInformationTab: AccountTabEntry = {
  id: "account__companyInformationTab",
  label: "Company Information",
  icon: Business,
  path: "company-information",
  element: <CompanyInformationPage />,
};

/**
 * Exported on its own, so it can be used even where `buildAccountTabs` leaves it out of the list.
 */
export const accountManagementTab: AccountTabEntry = {
  id: "account__accountManagementTab",
  label: "Account Management",
  icon: ManageAccounts,
  path: "account-management",
  element: <AccountManagementPage />,
};

/**
 * Takes the fourth place on the classic page, where the current frame has the company information.
 */
const connectInfoTab: AccountTabEntry = {
  id: "account__velmoraConnectTab",
  label: "Velmora Connect Info",
  icon: PhoneIphone,
  path: "velmora-connect-info",
  element: <LegacyConnectInfoForm />,
};

const showroomTab: AccountTabEntry = {
  id: "account_freeConnectPlans",
  label: "Showroom & Demo Systems",
  icon: Storefront,
  path: "showroom-and-demo-systems",
  element: <ShowroomTab />,
};

/** The current frame's tabs, which are its routes too. */
export function buildAccountTabs({ user, isUINewAccountSection, shouldHaveAccountManagementTab }: Choices): AccountTabEntry[] {
  // Returns before the other choices are looked at, so neither of them can add a tab for
  // operations staff.
  if (user?.isOps) return [opsUsersTab];
  // The array order is the tab order. Without the account management there are four entries; with
  // it there are five, and it comes last.
  return [...sharedTabs(isUINewAccountSection), companyInformationTab, ...(shouldHaveAccountManagementTab ? [accountManagementTab] : [])];
}

/** Likewise for the classic page, where the showroom stands in place of the account management. */
export function buildLegacyAccountTabs({ user, isUINewAccountSection, shouldHaveAccountManagementTab }: Choices): AccountTabEntry[] {
  if (user?.isOps) return [opsUsersTab];
  // The same flag adds the showroom here, so the classic page also has four or five tabs.
  return [...sharedTabs(isUINewAccountSection), connectInfoTab, ...(shouldHaveAccountManagementTab ? [showroomTab] : [])];
}
