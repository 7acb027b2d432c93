/*
 * Draws a small icon button that navigates by the router and carries UPDATES_FIRST as navigation
 * state.
 */
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import { Link } from "react-router";
import { UPDATES_FIRST } from "~/services/session/addresses";

type Props = Pick<IconButtonProps, "tabIndex" | "sx"> & { label: string; to: string };

/** Leads to a list of devices, those with a waiting update first. */
export function FirmwareLink({ label, ...props }: Props) {
  // The icon has no text, so label gives both the accessible name and the tooltip. The target
  // address arrives through the spread props.
  return (
    <IconButton component={Link} state={UPDATES_FIRST} size="small" color="primary" aria-label={label} title={label} {...props}>
      <SystemUpdateAlt fontSize="small" />
    </IconButton>
  );
}
