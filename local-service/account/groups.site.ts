import { DEALER_COMPANY } from "../seed/people";
import type { World } from "../world";
import { addGroup } from "./groups";

/** No group but the owner's has all customers, so that some locations are monitored by the owner only. */
export default function addSampleGroups(world: World) {
  addGroup(world, DEALER_COMPANY, {
    groupId: "technicians",
    name: "Technicians",
    description: "Installation and repairs on site",
    hasDeleteActions: true,
    hasSurveillanceActions: true,
    customerIds: new Set(["harbour", "solo"]),
    locationIds: new Set(["seven-1", "seven-2"]),
    userIds: new Set(["phone", "email", "terms"]),
  });
  addGroup(world, DEALER_COMPANY, {
    groupId: "help-desk",
    name: "Help Desk",
    description: "Answers the telephone",
    customerIds: new Set(["harbour", "chain"]),
    userIds: new Set(["both"]),
  });
}
