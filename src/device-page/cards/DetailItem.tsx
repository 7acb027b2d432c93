/*
 * Draws a value under an optional title, as plain text or, with `onClick`, as a button that looks
 * like a link. The value may also be a record of MAC addresses, which is listed one address to a
 * line.
 */
import Link from "@mui/material/Link";
import Typography from "@mui/material/Typography";
import { isValidElement, type ReactNode } from "react";

/**
 * The flag marks the address in use: `{ AA: false, BB: true }` is listed as "AA" and "BB
 * (Active)".
 */
type MacAddresses = Record<string, boolean>;

type Props = {
  title?: ReactNode;
  /** Without one, or with 0, nothing is drawn. */
  value?: ReactNode | MacAddresses;
  error?: boolean;
  hasMultipleMacs?: boolean;
  onClick?: () => void;
  variant?: "" | "nowrap";
  visible?: boolean;
};

/**
 * `null` would pass this test as well, because its `typeof` is "object". `DetailItem` therefore
 * drops empty values before it asks.
 */
const isMacAddresses = (value: Props["value"]): value is MacAddresses =>
  typeof value === "object" && !Array.isArray(value) && !isValidElement(value);

export function DetailItem({ title, value, error, hasMultipleMacs, onClick, variant, visible = true }: Props) {
  if (!value || !visible) return null;

  // Without `hasMultipleMacs` a record adds no lines, and the title stands alone.
  const shown = isMacAddresses(value)
    ? hasMultipleMacs && Object.keys(value).map((mac) => <div key={mac}>{value[mac] === true ? `${mac} (Active)` : mac}</div>)
    : value;
  const look = { display: "block", overflow: "hidden", textOverflow: "ellipsis", whiteSpace: variant === "nowrap" ? "nowrap" : undefined };

  return (
    <div style={{ minWidth: 0 }}>
      {title && (
        <Typography component="div" variant="caption" color="textSecondary">
          {title}
        </Typography>
      )}
      {onClick ? (
        <Link
          component="button"
          type="button"
          variant="body1"
          color={error ? "error" : "primary"}
          onClick={onClick}
          sx={{ ...look, maxWidth: "100%", fontWeight: "regular", textAlign: "left" }}
        >
          {shown}
        </Link>
      ) : (
        <Typography component="div" color={error ? "error" : "textPrimary"} sx={look}>
          {shown}
        </Typography>
      )}
    </div>
  );
}
