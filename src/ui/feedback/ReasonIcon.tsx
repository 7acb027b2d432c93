import InfoOutlined from "@mui/icons-material/InfoOutlined";
import WarningAmber from "@mui/icons-material/WarningAmber";
import Tooltip from "@mui/material/Tooltip";

const glyphs = { info: InfoOutlined, warning: WarningAmber };

/** Tells why the control beside it is closed, also to keyboard and touch. Nothing without a reason. */
export function ReasonIcon({ reason, severity = "info" }: { reason?: string | false; severity?: keyof typeof glyphs }) {
  if (!reason) return null;
  const Glyph = glyphs[severity];
  return (
    <Tooltip title={reason} enterTouchDelay={0}>
      <Glyph role="img" aria-hidden={false} tabIndex={0} fontSize="small" color={severity === "info" ? "action" : "warning"} />
    </Tooltip>
  );
}
