/*
 * Builds the phone and email columns that grids of contacts share, with cells that are links and
 * stay empty without a usable value.
 */
import Link, { type LinkProps } from "@mui/material/Link";
import { mailtoAddress } from "~/services/session/addresses";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { formatPhoneInternational, isUsablePhone, toTelLink } from "./customerPhone";

type Contact = { phone?: string; email?: string };
type Size = { minWidth: number; width?: number; flex?: number };

/**
 * The same size goes into both columns, so they share one width setting.
 */
export function contactColumns<Row extends Contact>(size: Size): GridColumn<Row>[] {
  return [
    {
      field: "phone",
      headerName: "Phone",
      ...size,
      // An unusable phone makes the cell false, which React draws as nothing. The grid's tabIndex
      // is passed on to the link, so the grid governs when the Tab key reaches it.
      renderCell: ({ row: { phone }, tabIndex }) =>
        isUsablePhone(phone) && (
          <ContactLink href={toTelLink(phone)} tabIndex={tabIndex}>
            {formatPhoneInternational(phone)}
          </ContactLink>
        ),
    },
    {
      field: "email",
      headerName: "Email",
      ...size,
      renderCell: ({ row: { email }, tabIndex }) =>
        email && (
          <ContactLink href={mailtoAddress(email)} target="_blank" rel="noreferrer" tabIndex={tabIndex}>
            {email}
          </ContactLink>
        ),
    },
  ];
}

/** Following it does not open the row in which it stands. */
export function ContactLink(props: LinkProps) {
  // Props come last, so an onClick given here would replace the one that keeps the click from the
  // row.
  return <Link noWrap color="inherit" sx={{ fontWeight: 400 }} onClick={(event) => event.stopPropagation()} {...props} />;
}
