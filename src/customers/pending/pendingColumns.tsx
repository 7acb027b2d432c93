/*
 * Describes the grid columns for pending requests, with the two decisions offered in two forms:
 * icon buttons in columns of their own, and text buttons in the footer of a card. Card view hides
 * the two columns, which leaves the footer as the place to decide. Each button just hands its row
 * to the caller's `accept` or `deny`.
 */
import Block from "@mui/icons-material/Block";
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { FOOTER_CARD_FIELD, type GridColumn } from "~/ui/grid/GridColumn";
import { contactColumns } from "../contactColumns";
import { fullName } from "./acceptance";
import type { PendingCustomer } from "./pendingCustomers.slice";

type Decide = (request: PendingCustomer) => void;
type Options = { isCardView: boolean; isMobile: boolean; accept: Decide; deny: Decide };

export function pendingColumns({ isCardView, isMobile, accept, deny }: Options): GridColumn<PendingCustomer>[] {
  // On mobile these columns keep a fixed width of 150. Elsewhere they share the spare width, but
  // shrink no further than 150.
  const flexible = { minWidth: 150, ...(isMobile ? { width: 150 } : { flex: 1 }) };
  // Shared by both decision columns so that they stay alike. They hold no value that could be
  // sorted or filtered by.
  const decision = {
    width: 150,
    crowdedWidth: 110,
    wraps: true,
    align: "center",
    sortable: false,
    filterable: false,
    hide: isCardView,
  } as const;
  return [
    { field: "externalId", headerName: "External ID", isKey: true, hide: true, togglable: false },
    { field: "name", headerName: "Customer", ...flexible, isTitle: true, valueGetter: (_, request) => fullName(request) },
    { field: "locationName", headerName: "Location", ...flexible, isImportant: true },
    ...contactColumns<PendingCustomer>(flexible),
    {
      field: "acceptCustomer",
      headerName: "Accept Customer",
      ...decision,
      // The customer's name is part of the label, because an icon alone would make the buttons of
      // all rows sound the same in a screen reader.
      renderCell: ({ row, tabIndex }) => (
        <IconButton color="primary" aria-label={`Accept ${fullName(row)}`} tabIndex={tabIndex} onClick={() => accept(row)}>
          <CheckCircleOutlined />
        </IconButton>
      ),
    },
    {
      field: "denyCustomer",
      headerName: "Deny Customer",
      ...decision,
      renderCell: ({ row, tabIndex }) => (
        <IconButton color="error" aria-label={`Deny ${fullName(row)}`} tabIndex={tabIndex} onClick={() => deny(row)}>
          <Block />
        </IconButton>
      ),
    },
    {
      field: FOOTER_CARD_FIELD,
      renderCell: ({ row }) => (
        <Stack direction="row" spacing={1} sx={{ ml: "auto" }}>
          <Button variant="text" startIcon={<CheckCircleOutlined />} onClick={() => accept(row)}>
            Accept
          </Button>
          <Button variant="text" color="error" startIcon={<Block />} onClick={() => deny(row)}>
            Deny
          </Button>
        </Stack>
      ),
    },
  ];
}
