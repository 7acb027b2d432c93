/*
 * Defines the choices by which the grids of customers and locations can group their rows. One
 * builder makes the choices common to both and is told how to find a row's id; grouping by
 * verification exists for customers alone.
 */
import VerifiedOutlined from "@mui/icons-material/VerifiedOutlined";
import type { Customer } from "~/services/slices/Customer";
import type { LocationSummary } from "~/services/slices/Location";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import { getLocationHealthLabel } from "./customerDisplay";
import type { LocationRow } from "./page/locationRows";

/** Customers and locations fall into the same groups. */
function viewByOptions<Row extends Customer | LocationSummary>(healthLabel: string, idOf: (row: Row) => string): GroupByOption<Row>[] {
  // Each getter returns a path of group and id, such as "Up to Date" followed by the customer's
  // id. The id at the end keeps rows of one group apart.
  const by = (groupOf: (row: Row) => string) => (row: Row) => [groupOf(row), idOf(row)];
  return [
    { id: "default", label: "Default" },
    { id: "health", label: healthLabel, modelGetter: by((row) => getLocationHealthLabel(row, false)) },
    {
      id: "hasFirmwareUpdates",
      label: "Firmware Update",
      modelGetter: by((row) => (row.hasFirmwareUpdates ? "Needs Firmware Update" : "Up to Date")),
    },
    {
      id: "licenseType",
      label: "Pro Locations",
      modelGetter: by((row) => (row.licenseType === "pro" ? "Pro Locations" : "Basic Locations")),
    },
  ];
}

export const locationGroups = viewByOptions<LocationRow>("Status", ({ locationId }) => locationId);

export const customerGroups = viewByOptions<Customer>("Device Health", ({ customerId }) => customerId);

export const verifiedGroups: GroupByOption<Customer> = {
  id: "verified",
  label: "Verified Locations",
  // Only a count of exactly 0 is verified, so a missing count is not. Both names must match the
  // keys of `iconConfig`, or the group loses its icon.
  modelGetter: ({ customerId, unverifiedLocationCount }) => [unverifiedLocationCount === 0 ? "Verified" : "Not Verified", customerId],
  iconConfig: { Verified: <VerifiedOutlined fontSize="small" color="success" />, "Not Verified": <VerifiedOutlined fontSize="small" /> },
};
