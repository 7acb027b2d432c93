/*
 * Supplies what the customer access tab of a group needs around its selector: the two access
 * options with their explanations, the read of the company's own customers, and what to show while
 * there are none to pick from. The result of `useOwnCustomers` can be passed on to
 * `WithoutCustomers` as it is, since that takes its props from the hook's return type.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Typography from "@mui/material/Typography";
import { useGetAllCustomersV2Query } from "~/devices/transfer/allCustomers.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Placeholder } from "~/ui/page/Placeholder";
import { Explanation } from "~/ui/text/Explanation";

/**
 * Made of spans throughout, so that it stays valid inside a label. Without a `note` the last line
 * is empty.
 */
function accessLabel(text: string, tooltip: string, note?: string) {
  return (
    <Box component="span" sx={{ display: "block", py: 1 }}>
      {text}{" "}
      <Explanation title={tooltip} describeChild placement="right">
        <FontIcon variant="more-info" color="gray" sx={{ verticalAlign: "middle" }} />
      </Explanation>
      <Typography component="span" variant="caption" color="textSecondary" sx={{ display: "block" }}>
        {note}
      </Typography>
    </Box>
  );
}

/**
 * `as const` keeps each `value` a literal type instead of a plain string, and the values are those
 * of `CustomerAccess`.
 */
export const ACCESS_OPTIONS = [
  {
    value: "allCustomers",
    label: accessLabel(
      "Give this group access to all customers.",
      "Users will not be notified when new customers are added if this option is selected.",
      "Note: This group will have access to all new customers and locations as well.",
    ),
  },
  {
    value: "selectCustomers",
    label: accessLabel(
      "Select which customers this group can access.",
      "Additional customers added to a group will notify users of this group.",
    ),
  },
] as const;

/** The company's own customers with all their locations. Never an earlier answer: the selector drops whoever is not listed. */
export function useOwnCustomers() {
  const read = useGetAllCustomersV2Query({ loclimit: 0, filter: "isSharedIn:false" }, ON_OPENING);
  const reading = useReadOnOpening(read);
  // `customers` is undefined until the read is answered, which keeps "not known yet" apart from an
  // empty list.
  return {
    customers: reading === "answered" ? read.currentData?.items : undefined,
    hasFailed: reading === "failed",
    reload: read.refetch,
  };
}

export function WithoutCustomers({ customers, hasFailed, reload }: ReturnType<typeof useOwnCustomers>) {
  // An empty array is truthy too, so this says "No Results" for any list it is given. Render it
  // only when the list is empty or undefined.
  if (customers) return <Placeholder icon="search" title="No Results" description="No results found. Please create a customer to view." />;
  return hasFailed ? <ReadFailure text="The customers could not be loaded." onReload={reload} /> : <LinearProgress sx={{ my: 4 }} />;
}
