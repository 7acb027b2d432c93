import InfoOutlined from "@mui/icons-material/InfoOutlined";
import WarningAmber from "@mui/icons-material/WarningAmber";
import type { TooltipProps } from "@mui/material/Tooltip";
import { Explanation } from "../text/Explanation";

const glyphs = { info: InfoOutlined, warning: WarningAmber };

type Props = Pick<TooltipProps, "placement"> & { reason?: string | false; severity?: keyof typeof glyphs };

/** Tells why the control beside it is closed, also to keyboard and touch. Nothing without a reason. */
export function ReasonIcon({ reason, severity = "info", placement }: Props) {
  if (!reason) return null;
  const Glyph = glyphs[severity];
  return (
    <Explanation title={reason} placement={placement}>
      <Glyph role="img" aria-hidden={false} tabIndex={0} fontSize="small" color={severity === "info" ? "action" : "warning"} />
    </Explanation>
  );
}
