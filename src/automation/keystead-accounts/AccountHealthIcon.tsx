/*
 * Holds the label, icon and colour of each account health state and draws the icon for one of
 * them. Other views can take their looks from the same table.
 */
import Block from "@mui/icons-material/Block";
import CheckCircle from "@mui/icons-material/CheckCircle";
import Warning from "@mui/icons-material/Warning";
import { Explanation } from "~/ui/text/Explanation";
import type { AccountHealthState } from "../required-actions/requiredActions";

/**
 * The satisfies clause makes a missing state a type error, while as const keeps the colours as
 * literals the icons accept.
 */
export const healthLooks = {
  healthy: { label: "Healthy Account", Icon: CheckCircle, color: "success" },
  "warning-update": { label: "Firmware Update Required", Icon: Warning, color: "warning" },
  "warning-incompatible": { label: "Incompatible Version", Icon: Warning, color: "warning" },
  "warning-unmapped": { label: "Unmapped Account", Icon: Warning, color: "warning" },
  disabled: { label: "Disabled Account", Icon: Block, color: "disabled" },
} as const satisfies Record<AccountHealthState, unknown>;

export function AccountHealthIcon({ status, statusDetail }: { status: AccountHealthState; statusDetail?: string }) {
  const look = healthLooks[status];
  if (!look) return null;
  // An empty statusDetail also falls back to the label. The icon would be hidden from screen
  // readers by default, hence aria-hidden={false}.
  return (
    <Explanation title={statusDetail || look.label}>
      <look.Icon role="img" aria-hidden={false} color={look.color} fontSize="small" />
    </Explanation>
  );
}
