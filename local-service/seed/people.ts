/*
 * Fills a world with sample companies and the logins that belong to them. `seedPeople` writes the
 * companies, then lays each sample user over a set of defaults, so the table of users holds little
 * more than what sets each one apart. All but the operations login belong to `DEALER_COMPANY` and
 * share one array of rights, so changing that array in place reaches them all.
 */
import type { User, World } from "../world";

export const SAMPLE_PASSWORD = "Velmora-2026!";
export const DEALER_COMPANY = "brightwire";

export const dealerRights = [
  "canAddCustomer",
  "canChangePassword",
  "canEditNewCustomerGroups",
  "canTransferFromInventory",
  "canViewAccountsNav",
  "canViewMapNav",
  "canViewUnverifiedLocationsNav",
];

/**
 * These replace the dealer rights and are not added to them: the operations login has no
 * `canAddCustomer`, for example. Only `canChangePassword` and `canViewAccountsNav` are in both
 * lists.
 */
const opsRights = [
  "canApproveKTDriver",
  "canChangePartnerOfRecord",
  "canChangePassword",
  "canDeleteCompany",
  "canForceAccountMapping",
  "canGenerateActivationLink",
  "canImpersonateDealer",
  "canManageHalcyraUsers",
  "canManageKeysteadUsers",
  "canManageOpsUsers",
  "canManageSubscriptions",
  "canMergeDealers",
  "canPrepopulateCvm",
  "canRemoveDevice",
  "canRevokePkiCertificate",
  "canSearchDealers",
  "canSubmitKTDriver",
  "canUpdateDeviceEnvironment",
  "canUseDeviceTypeFirmwareTool",
  "canViewAccountsNav",
];

const sampleUsers: (Partial<User> & Pick<User, "userId" | "firstName" | "lastName" | "about">)[] = [
  { userId: "dealer", firstName: "Dana", lastName: "Whitlock", about: "a plain dealer" },
  { userId: "phone", firstName: "Priya", lastName: "Oster", about: "two-factor by phone", mfaEnabled: true, mfaMethod: "TEXT" },
  { userId: "email", firstName: "Emil", lastName: "Navarro", about: "two-factor by e-mail", mfaEnabled: true, mfaMethod: "EMAIL" },
  { userId: "terms", firstName: "Tess", lastName: "Okafor", about: "has new terms to accept", hasAcceptedCurrentTerms: false },
  {
    userId: "both",
    firstName: "Bo",
    lastName: "Lindqvist",
    about: "two-factor, then new terms",
    mfaEnabled: true,
    mfaMethod: "BOTH",
    hasAcceptedCurrentTerms: false,
  },
  { userId: "sso", firstName: "Sol", lastName: "Marchetti", about: "single sign-on", isSSOUser: true },
  {
    userId: "ops",
    firstName: "Olive",
    lastName: "Brandt",
    about: "operations staff",
    isOps: true,
    companyId: "velmora",
    rights: opsRights,
  },
];

export function seedPeople(world: World) {
  for (const [companyId, name, accountNum] of [
    [DEALER_COMPANY, "Brightwire Integration", "D10442"],
    ["northlight", "Northlight Systems", "D20917"],
    ["velmora", "Velmora Operations", "D00001"],
  ]) {
    const email = `office@${companyId}.example`;
    // The `erpCode` is the account number with another first letter: "D10442" gives "S10442".
    world.companies.set(companyId, {
      companyId,
      name,
      accountNum,
      erpCode: `S${accountNum.slice(1)}`,
      email,
      contactName: "Front Office",
      licenseType: "pro",
    });
  }

  for (const user of sampleUsers) {
    // The user's own fields are spread last so that they win over the defaults: "ops" keeps the
    // company "velmora", and "terms" keeps `hasAcceptedCurrentTerms` false. With the spread at the
    // top, the defaults would overwrite both.
    world.users.set(user.userId, {
      companyId: DEALER_COMPANY,
      username: `${user.userId}@velmora.example`,
      password: SAMPLE_PASSWORD,
      phoneNumber: "+17045550142",
      rights: dealerRights,
      mfaEnabled: false,
      hasAcceptedCurrentTerms: true,
      ...user,
    });
  }
}
