/*
 * Draws a MUI alert with an optional title, text and one action button. The parent decides through
 * `open` whether it is shown, as the banner keeps no state of its own. The action is built once
 * and then placed either in the title line or under the text.
 */
import Alert, { type AlertProps } from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FontIcon } from "../icons/FontIcon";

/**
 * These go straight to the MUI alert, spread after the banner's own settings.
 */
type Props = Pick<AlertProps, "id" | "className" | "role" | "sx"> & {
  variant?: "info" | "success" | "warning" | "danger";
  title?: ReactNode;
  content?: ReactNode;
  /** A glyph name or an element; without it, the variant's own sign. */
  icon?: ReactNode;
  open?: boolean;
  actionText?: string;
  actionId?: string;
  onClick?: () => void;
  /** Of the action. */
  disabled?: boolean;
  /** Draws the action in the title line instead of under the text. */
  showActionInTitle?: boolean;
};

export function AlertBanner({
  variant = "info",
  title,
  content,
  icon,
  open = true,
  actionText,
  actionId,
  onClick,
  disabled,
  showActionInTitle,
  ...props
}: Props) {
  if (!open) return null;
  // Without `actionText` there is no button, even when `onClick` is given.
  const action = actionText && (
    <Button id={actionId} variant="text" size="small" disabled={disabled} onClick={onClick} sx={{ mx: "-5px", minWidth: 0 }}>
      {actionText}
    </Button>
  );
  // MUI calls the "danger" variant "error"; the other names are the same. A string becomes a glyph
  // and an element is used as it is, while undefined leaves MUI to draw the sign of the severity.
  // The title line also appears without a title when the action belongs there.
  return (
    <Alert
      severity={variant === "danger" ? "error" : variant}
      icon={icon && typeof icon === "string" ? <FontIcon variant={icon} /> : icon}
      slotProps={{ message: { sx: { flex: 1 } } }}
      {...props}
    >
      {(title || showActionInTitle) && (
        <AlertTitle sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", columnGap: 3 }}>
          {title}
          {showActionInTitle && action}
        </AlertTitle>
      )}
      {content && (
        <Typography component="div" variant="body2">
          {content}
        </Typography>
      )}
      {!showActionInTitle && action && <div>{action}</div>}
    </Alert>
  );
}
