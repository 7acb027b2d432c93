/*
 * Translates between a stored group and the values of the editor's form. `toFormValues` fills the
 * form, with defaults for a new group, and `toGroupBody` makes the body to send from it. The form
 * knows customer access as one of two options, while the body has the flag `hasAllCustomers`,
 * derived only on sending.
 */
import type { GroupBody, GroupPermissions, UserGroup } from "../groups.slice";
import { locationIdsOf } from "./customerSelection";

/** `customerIds` are whole customers, `locationIds` the chosen locations of the others. */
export type CustomerChoice = Pick<GroupBody, "customerIds" | "locationIds">;

export type CustomerAccess = "allCustomers" | "selectCustomers";

export type GroupFormValues = GroupPermissions &
  CustomerChoice & { name: string; description: string; customerAccess: CustomerAccess; userIds: string[] };

/**
 * A new group starts with all customers and no permissions. The members come separately, since the
 * group's record has no user ids.
 */
export function toFormValues(group: UserGroup | undefined, userIds: string[]): GroupFormValues {
  const customers = group?.customers ?? [];
  return {
    name: group?.name ?? "",
    description: group?.description ?? "",
    hasAdministrationActions: Boolean(group?.hasAdministrationActions),
    hasDeleteActions: Boolean(group?.hasDeleteActions),
    hasSurveillanceActions: Boolean(group?.hasSurveillanceActions),
    customerAccess: !group || group.hasAllCustomers || group.hasAdministrationActions ? "allCustomers" : "selectCustomers",
    customerIds: customers.filter((customer) => customer.hasAllLocations).map((customer) => customer.customerId),
    // Of a customer that is neither whole nor has locations here, the group sees nothing.
    locationIds: customers.filter((customer) => !customer.hasAllLocations).flatMap(locationIdsOf),
    userIds,
  };
}

/** Administrative actions always come with all customers. */
export const hasAllCustomers = (values: GroupFormValues) => values.hasAdministrationActions || values.customerAccess === "allCustomers";

export function toGroupBody(values: GroupFormValues): GroupBody {
  // `customerAccess` exists only in the form. The chosen ids go along even when the group gets all
  // customers.
  const { customerAccess, ...fields } = values;
  return { ...fields, hasAllCustomers: hasAllCustomers(values) };
}

/**
 * Returns a new array and leaves `ids` as it was. An id that is removed and added again moves to
 * the end.
 */
export const toggled = (ids: string[], id: string) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]);
