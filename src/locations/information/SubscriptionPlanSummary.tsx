/*
 * Sums up a project's subscriptions in the space of one field. Pending, declined and valueless
 * rows are dropped first, and the number left decides the form: a sentence for none, the plan with
 * its date for one, and a button with a popover for more. The element held in state both opens the
 * popover and places it.
 */
import ArrowDropDownIcon from "@mui/icons-material/ArrowDropDown";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Popover from "@mui/material/Popover";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { isSubscriptionPending } from "~/automation/isSubscriptionPending";
import { NO_VALUE, type ProjectSubscriptionRow } from "~/automation/subscriptions/subscriptionRows";

const isActive = (plan: ProjectSubscriptionRow) =>
  plan.subscription !== NO_VALUE && !isSubscriptionPending(plan) && plan.subscriptionStatus !== "Declined";

type Props = {
  plans?: ProjectSubscriptionRow[];
  /** A read has failed, so there may be plans that are not listed. */
  isIncomplete?: boolean;
};

export function SubscriptionPlanSummary({ plans = [], isIncomplete }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const active = plans.filter(isActive);

  // A failed read must not pass for having no subscriptions, so isIncomplete changes the sentence
  // for an empty list.
  if (active.length === 0) return isIncomplete ? "Could not be loaded" : "No active subscriptions";
  if (active.length === 1) {
    return (
      <>
        {active[0].subscription}
        <br />
        Renewal/Exp: {active[0].renewalDate}
      </>
    );
  }
  // The anchor is the button's parent, so the popover lines up with the left edge of the word
  // Multiple and not with the arrow. Setting it back to null closes the popover.
  return (
    <div>
      Multiple
      <IconButton
        size="small"
        aria-label="Show subscription plans"
        aria-haspopup="dialog"
        aria-expanded={Boolean(anchor)}
        onClick={(event) => setAnchor(event.currentTarget.parentElement)}
        sx={{ p: 0, ml: 0.5 }}
      >
        <ArrowDropDownIcon />
      </IconButton>
      <Popover
        id="subscription-popover"
        open={Boolean(anchor)}
        anchorEl={anchor}
        anchorOrigin={{ vertical: "bottom", horizontal: "left" }}
        onClose={() => setAnchor(null)}
        slotProps={{ paper: { role: "dialog", "aria-label": "Subscription plans", sx: { p: 2 } } }}
      >
        {active.map(({ subscription, renewalDate }) => (
          <Typography key={`${subscription}-${renewalDate}`}>
            {subscription}
            <Box component="span" sx={{ color: "text.secondary" }}>{` (Exp. ${renewalDate})`}</Box>
          </Typography>
        ))}
      </Popover>
    </div>
  );
}
