/*
 * Fills the world with sample people: a company large enough to test long lists, and special cases
 * around the dealer, such as pending, external and staff users. Users must be added before their
 * company's groups are first used, because the owner's group takes the first user it finds. The
 * counts are fixed by the constants, and names and ids are derived from position, so each start
 * gives the same people.
 */
import { DEALER_COMPANY, dealerRights, SAMPLE_PASSWORD } from "../seed/people";
import type { User, World } from "../world";
import { ALL_PERMISSIONS, addGroup } from "./groups";
import { addPendingUser, externalIdsOf } from "./members";

const LARGE_COMPANY = "meridian";
/**
 * Includes the owner, who is added separately, so 1,049 are generated.
 */
const LARGE_USER_COUNT = 1050;
/** With the owner's. */
const LARGE_GROUP_COUNT = 250;

/**
 * 15 first names with 10 heads and 7 tails give 1,050 different full names, just enough for the
 * count above. Removing one from any of the lists would leave the company short.
 */
const FIRST_NAMES = ["Ada", "Bram", "Cleo", "Dev", "Esme", "Finn", "Gita", "Hugo", "Ines", "Jon", "Kira", "Lars", "Mina", "Noel", "Orla"];
const NAME_HEADS = ["Ash", "Birch", "Cald", "Dun", "Elm", "Fair", "Glen", "Hart", "Kings", "Lang"];
const NAME_TAILS = ["by", "field", "ford", "ley", "more", "ton", "well"];

function addUser(world: World, companyId: string, userId: string, firstName: string, lastName: string, fields: Partial<User> = {}) {
  world.users.set(userId, {
    userId,
    companyId,
    firstName,
    lastName,
    username: `${userId}@velmora.example`,
    password: SAMPLE_PASSWORD,
    phoneNumber: "+17045550142",
    rights: dealerRights,
    mfaEnabled: false,
    hasAcceptedCurrentTerms: true,
    ...fields,
  });
}

/** Its lists cross every page border. It has no partner account, and only a second support profile. */
function addLargeCompany(world: World) {
  world.companies.set(LARGE_COMPANY, {
    companyId: LARGE_COMPANY,
    name: "Meridian Home Technology",
    accountNum: "D31560",
    erpCode: "S31560",
    email: "office@meridian.example",
    contactName: "Meridian",
    licenseType: "pro",
    supportProfile2: { phone: "", phoneExt: "", email: "help@meridian.example" },
  });
  // Added ahead of the employees, which makes this user the one member of the owner's group.
  addUser(world, LARGE_COMPANY, "large", "Maren", "Voss", { about: "owns a company of 1,050 users" });

  // The first name changes fastest: Ada Ashby, Bram Ashby and so on through the 15, then Ada
  // Ashfield.
  const names = NAME_HEADS.flatMap((head) => NAME_TAILS.flatMap((tail) => FIRST_NAMES.map((first) => [first, head + tail])));
  const userIds = names.slice(0, LARGE_USER_COUNT - 1).map(([firstName, lastName], index) => {
    addUser(world, LARGE_COMPANY, `meridian-${index + 1}`, firstName, lastName);
    return `meridian-${index + 1}`;
  });

  const add = (groupId: string, name: string, members: string[], permissions = {}) =>
    addGroup(world, LARGE_COMPANY, { groupId, name, userIds: new Set(members), ...permissions });
  add("meridian-administrators", "Administrators", userIds.slice(0, 2), ALL_PERMISSIONS);
  add("meridian-service-east", "Service", userIds.slice(0, 20));
  // Shares its name with the group before it, so only the id tells the two apart.
  add("meridian-service-west", "Service", userIds.slice(20, 40));
  // The first employee is in the first four crews too: six groups in all.
  for (let number = 1; number <= LARGE_GROUP_COUNT - 4; number++) {
    // Crew 1 gets `meridian-5` to `meridian-8` and also `meridian-1`; the last, crew 246, ends at
    // `meridian-988`. With the three groups above and the owner's, that makes 250.
    add(`crew-${number}`, `Crew ${number}`, [...userIds.slice(number * 4, number * 4 + 4), ...(number <= 4 ? [userIds[0]] : [])]);
  }
}

export default function addSamplePeople(world: World) {
  addLargeCompany(world);

  addPendingUser(world, DEALER_COMPANY, "apprentice@brightwire.example", { userId: "apprentice" });
  addUser(world, "northlight", "partner", "Nils", "Aalto");
  addPendingUser(world, "northlight", "newcomer@northlight.example", { userId: "newcomer" });
  // Both remain users of their own company and become members of the dealer's as well, one
  // confirmed and one still pending.
  externalIdsOf(world, DEALER_COMPANY).add("partner").add("newcomer");
  Object.assign(world.companies.get(DEALER_COMPANY) ?? {}, {
    supportProfile1: { phone: "+17045550142", phoneExt: "12", email: "service@brightwire.example" },
  });

  // Staff without any rights. No technician record is stored, so the default one applies.
  addUser(world, "velmora", "trainee", "Theo", "Marsh", { isOps: true, rights: [] });
}
