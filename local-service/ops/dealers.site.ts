/*
 * Fills a world with sample dealers for the operations tools. One gets just a company record, the
 * other also a user, two customers and a subscribed location for each suite. Expiry dates are
 * counted from the world's clock, so the mix of expired and running plans is the same whenever the
 * world is set up.
 */
import { partnerAccountsOf } from "../automation/partnerAccounts";
import { seeder } from "../seed/customerBook";
import { dealerRights, SAMPLE_PASSWORD } from "../seed/people";
import type { World } from "../world";

const DAY_MS = 86_400_000;
const SUITE_COUNT = 30;

function addDealer(world: World, companyId: string, name: string, accountNum: string, contactName = "", erpCode = "") {
  world.companies.set(companyId, {
    companyId,
    name,
    accountNum,
    erpCode,
    contactName,
    email: `office@${companyId}.example`,
    licenseType: "pro",
  });
}

/** A dealer who signed up twice, with subscribed locations, and one whose name a filter cannot hold. */
export default function addSampleDealers(world: World) {
  addDealer(world, "oakes", "Oakes, Marsh & Partners", "D40118");

  const companyId = "northlight-east";
  addDealer(world, companyId, "Northlight Systems", "D20918", "Edda Sorensen", "S20918");
  // Has no isOps, so her company counts as a dealer and she can be the user that staff act as.
  world.users.set("edda", {
    userId: "edda",
    companyId,
    username: "edda@northlight.example",
    password: SAMPLE_PASSWORD,
    firstName: "Edda",
    lastName: "Sorensen",
    phoneNumber: "",
    rights: dealerRights,
    mfaEnabled: false,
    hasAcceptedCurrentTerms: true,
  });

  const add = seeder(world);
  const inDays = (days: number) => new Date(world.clock.now() + days * DAY_MS).toISOString();
  for (const [customerId, businessName, count] of [
    ["tower", "Aspen Tower", SUITE_COUNT],
    ["inn", "Birchwood Inn", 1],
  ] as const) {
    const customer = add.customer(customerId, { businessName, companyId });
    for (let n = 1; n <= count; n++) {
      const location = add.location(customer, `${customerId}-${n}`, `Suite ${n}`);
      add.device(location, "switch", `${location.locationId}-switch`);
      // Expiry moves 12 days per suite: suite 1 ended 18 days ago, suite 2 ended 6 days ago, suite
      // 3 has 6 days left and suite 30 has 330.
      const term = { activationDate: inDays(-400), expirationDate: inDays(n * 12 - 30) };
      // The account number is taken from the list's length before the push, so each account gets
      // the next one: 8000, 8001 and so on for a list that starts empty. Suites 1, 6, 11, 16, 21
      // and 26 get a second plan with the same dates.
      partnerAccountsOf(world, companyId).push({
        externalAccountId: String(8000 + partnerAccountsOf(world, companyId).length),
        projectType: "KT",
        connectRequired: false,
        customerId,
        locationId: location.locationId,
        subscriptions: ["Keystead Connect", ...(n % 5 === 1 ? ["Halcyra Essential"] : [])].map((name) => ({ name, ...term })),
      });
    }
  }
}
