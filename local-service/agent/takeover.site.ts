import { seeder } from "../seed/customerBook";
import type { World } from "../world";

/** The equipment of "wren-takeover", as it stands in the account of the dealer who installed it. */
export default function addFormerDealersSite(world: World) {
  const add = seeder(world);
  const customer = add.customer("former-mill", { businessName: "Old Mill Estate", companyId: "northlight" });
  const location = add.location(customer, "former-mill-house", "Mill House");
  for (const kind of ["switch", "pdu", "camera"]) add.device(location, kind, `former-mill-${kind}`);
}
