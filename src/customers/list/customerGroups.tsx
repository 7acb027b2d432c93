/*
 * Defines the ways in which the customer list can be grouped, each turning a customer into a
 * heading and a leaf. The grouping by verified locations is kept apart so that the grid can add it
 * under a flag.
 */
import VerifiedOutlined from "@mui/icons-material/VerifiedOutlined";
import type { Customer } from "~/services/slices/Customer";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import { getLocationHealthLabel } from "../customerDisplay";

const groupBy = (id: string, label: string, groupOf: (customer: Customer) => string): GroupByOption<Customer> => ({
  id,
  label,
  // The id as the last step keeps customers under one heading apart, as in ["Up to Date", "solo"]
  // and ["Up to Date", "empty"].
  modelGetter: (customer) => [groupOf(customer), customer.customerId],
});

export const customerGroups: GroupByOption<Customer>[] = [
  { id: "default", label: "Default" },
  groupBy("health", "Device Health", (customer) => getLocationHealthLabel(customer, false)),
  groupBy("hasFirmwareUpdates", "Firmware Update", (customer) => (customer.hasFirmwareUpdates ? "Needs Firmware Update" : "Up to Date")),
  groupBy("licenseType", "Pro Locations", (customer) => (customer.licenseType === "pro" ? "Pro Locations" : "Basic Locations")),
];

/**
 * The keys of the icons must equal the returned headings letter for letter, or a group is left
 * without its icon.
 */
export const verifiedGroups: GroupByOption<Customer> = {
  ...groupBy("verified", "Verified Locations", (customer) => (customer.unverifiedLocationCount === 0 ? "Verified" : "Not Verified")),
  iconConfig: { Verified: <VerifiedOutlined fontSize="small" color="success" />, "Not Verified": <VerifiedOutlined fontSize="small" /> },
};
