/*
 * Draws the older customer list with its sorting, expandable locations and row menus. The sort
 * order and the expanded ids live here, while the customers and the switching of bells come from
 * the parent. On each draw the customers are sorted, then `rowsOf` turns a customer into one line,
 * or two when its locations are open. Below "md" the columns for locations, phone and email are
 * dropped and `NameCell` shows their content under the name instead.
 */
import ExpandLess from "@mui/icons-material/ExpandLess";
import ExpandMore from "@mui/icons-material/ExpandMore";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { mailtoAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";
import { MobileTableHeader } from "~/ui/older/table/MobileTableHeader";
import { Table } from "~/ui/older/table/Table";
import type { SortOrder, TableColumn, TableRowData } from "~/ui/older/table/tableModel";
import { readStoredSort } from "~/ui/older/table/tableSort";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { ContactLink } from "../contactColumns";
import { formatLocationCount } from "../customerDisplay";
import { customerPaths, NO_LOCATION_FOR_SHARED } from "../customerPaths";
import { formatPhoneInternational, isUsablePhone, toTelLink } from "../customerPhone";
import { CustomerUpdates } from "../list/CustomerCells";
import { LocationsView } from "./LocationsView";
import { Bell, cutTo, OwnPress, RowMenu } from "./listParts";
import { OfflineMark } from "./OfflineMark";
import type { Bells } from "./useBells";

/**
 * Used both for reading the stored sort at the start and as the table's `storageKey`; the two must
 * stay equal for a remembered sort to be found again.
 */
const STORAGE_KEY = "customerList";
/**
 * These are column names from `columnsOf`. Removing them leaves four of the seven columns on a
 * narrow screen.
 */
const WIDE_ONLY = ["locations", "phone", "email"];

type Sort = { column: string; order: SortOrder };

/**
 * The column names are also the keys of the row object in `rowsOf`, and those of the sortable
 * columns are what `sortCustomers` receives.
 */
function columnsOf(isNarrow: boolean, setSort: (sort: Sort) => void): TableColumn[] {
  // Sorting is done by this component: the header's action merely stores the column and order, and
  // the next draw sorts anew.
  const sortable = (column: string) => ({ name: column, sortAction: (order: SortOrder) => setSort({ column, order }) });
  const columns: TableColumn[] = [
    { ...sortable("customer"), id: "customerCustomerListTable__header", label: "Customer", width: isNarrow ? "100%" : undefined },
    { name: "locations", id: "locationsCustomerListTable__header", label: "Locations" },
    { name: "phone", id: "phoneCustomerListTable__header", label: "Phone" },
    { name: "email", id: "emailCustomerListTable__header", label: "Email", width: "2rem" },
    { ...sortable("hasFirmwareUpdates"), id: "updateDeviceTable__header", label: "Update", align: "center", padding: 1 },
    { name: "notify", id: "notifyCustomerListTable__header", align: "center", padding: 0 },
    { name: "actions", id: "actionsCustomerListTable__header", align: "center", width: "2rem", padding: 0 },
  ];
  return isNarrow ? columns.filter(({ name }) => !WIDE_ONLY.includes(name)) : columns;
}

/**
 * Works on a copy, since `toSorted` leaves the parent's array as it is.
 */
function sortCustomers(customers: Customer[], { column, order }: Sort) {
  // Names compare without regard to case. A column other than "hasFirmwareUpdates" falls back to
  // the name, which also covers an unfamiliar column in a stored sort. A missing update flag
  // counts as false.
  const keyOf = ({ name, hasFirmwareUpdates }: Customer) =>
    column === "hasFirmwareUpdates" ? Boolean(hasFirmwareUpdates) : name.toLowerCase();
  // Gives -1, 0 or 1 for texts and booleans alike: false against true is 0 - 1 = -1, so customers
  // without updates come first when ascending.
  const ascending = (a: Customer, b: Customer) => Number(keyOf(a) > keyOf(b)) - Number(keyOf(a) < keyOf(b));
  // Descending swaps the arguments instead of reversing the result, so customers with equal keys
  // keep their incoming order in both directions.
  return customers.toSorted((a, b) => (order === "asc" ? ascending(a, b) : ascending(b, a)));
}

/** Without `customers` it draws nothing, but keeps its sort and what is expanded. */
type Props = { customers?: Customer[]; bells: Bells; onExpand(): void };

export function CustomerListTable({ customers, bells, onExpand }: Props) {
  const isNarrow = useIsBelow("md");
  // Passed as a function, so the stored sort is read on the first draw and not on later ones.
  const [sort, setSort] = useState<Sort>(() => readStoredSort(STORAGE_KEY) ?? { column: "customer", order: "asc" });
  // Holds customer ids, and several customers may be open at the same time.
  const [expanded, setExpanded] = useState<string[]>([]);
  // Stands after the hooks, which React needs in the same number and order on each draw. That is
  // also how the state outlives a spell without customers.
  if (!customers) return null;

  function rowsOf(customer: Customer): TableRowData[] {
    const { customerId, locations } = customer;
    // A customer left with a single location is drawn closed even if its id is still in
    // `expanded`.
    const isOpen = locations.length > 1 && expanded.includes(customerId);
    function toggle() {
      // Decided by `isOpen` as drawn: an open customer is taken out of the list, a closed one is
      // appended.
      setExpanded(isOpen ? expanded.filter((id) => id !== customerId) : [...expanded, customerId]);
      // Runs on closing as well as on opening.
      onExpand();
    }
    // Holds the cells for both widths; on a narrow screen those named in `WIDE_ONLY` have no
    // column to appear in.
    const row = {
      key: customerId,
      linksTo: customerPaths(customer).detail,
      isOpen,
      customer: <NameCell customer={customer} isNarrow={isNarrow} isOpen={isOpen} onToggle={toggle} />,
      locations: formatLocationCount(customer),
      phone: <PhoneLink customer={customer} />,
      email: <MailLink customer={customer} sx={columnLink} />,
      hasFirmwareUpdates: (
        <OwnPress>
          <CustomerUpdates customer={customer} tabIndex={0} />
        </OwnPress>
      ),
      notify: <Bell isOn={customer.hasNotificationsEnabled} onPress={() => bells.switchCustomer(customer)} />,
      actions: <CustomerMenu customer={customer} />,
    };
    if (!isOpen) return [row];
    const locationsCell = (
      <td colSpan={8}>
        <LocationsView customer={customer} isNarrow={isNarrow} onSwitch={(location) => bells.switchLocation(customer, location)} />
      </td>
    );
    // The locations form a second line directly below the customer, stored under "customer"
    // because that column is first at both widths. `flatMap` later joins these pairs into one list
    // of lines, with the suffix keeping the keys distinct.
    return [row, { key: `${customerId}-locations`, isDropdown: true, customer: locationsCell }];
  }

  const columns = columnsOf(isNarrow, setSort);
  // Given to the table and to the narrow screen's header alike, so both mark the same column and
  // direction.
  const marks = { sortingBy: sort.column, sortOrder: sort.order };
  return (
    <Table
      {...marks}
      variant="scale"
      rowHeight="small"
      storageKey={STORAGE_KEY}
      displayLinksToArrow={false}
      columnConfig={columns}
      subHeader={isNarrow && <MobileTableHeader {...marks} mobileColumnConfig={columns} />}
      rowData={sortCustomers(customers, sort).flatMap(rowsOf)}
    />
  );
}

type CellProps = { customer: Customer };

/**
 * The expand button's box keeps its width of 34 when there is no button, so names line up whether
 * or not a customer can be expanded. On a narrow screen the name is followed by the location count
 * and the contact links, which have lost their columns there.
 */
function NameCell({ customer, isNarrow, isOpen, onToggle }: CellProps & { isNarrow: boolean; isOpen: boolean; onToggle(): void }) {
  const { name, locations, totalLocations, offlineDeviceCount } = customer;
  // The same test as for `isOpen` in `rowsOf`, so a customer has the button exactly when it can be
  // opened. The offline count is shown as a number just for customers without that button, on wide
  // screens.
  const hasSeveral = locations.length > 1;
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 0.5 }}>
      <Box sx={{ flex: "none", width: 34 }}>
        {hasSeveral && (
          <OwnPress>
            <IconButton size="small" aria-label={isOpen ? "collapse" : "expand"} onClick={onToggle}>
              {isOpen ? <ExpandLess /> : <ExpandMore />}
            </IconButton>
          </OwnPress>
        )}
      </Box>
      <OfflineMark count={offlineDeviceCount} showsCount={!isNarrow && !hasSeveral} />
      <Stack sx={{ alignItems: "flex-start", minWidth: isNarrow ? 0 : 110, overflowWrap: "anywhere" }}>
        <Box sx={{ fontWeight: 500 }}>{name}</Box>
        {isNarrow && (
          <>
            <Box sx={{ color: "text.secondary" }}>{hasSeveral ? `${totalLocations} locations` : formatLocationCount(customer)}</Box>
            <PhoneLink customer={customer} sx={stackedLink} />
            <MailLink customer={customer} sx={stackedLink} />
          </>
        )}
      </Stack>
    </Stack>
  );
}

// One above the other, each must still be large enough for a finger.
const stackedLink = { py: "3px", fontWeight: 400, whiteSpace: "normal" };

// Beside the open menu it gives way to the name.
const columnLink = { display: "block", fontWeight: 400, maxWidth: { md: 110, lg: 260 } };

/**
 * `sx` differs by place: `columnLink` limits the width inside a column, `stackedLink` adds height
 * where links sit above one another.
 */
type LinkProps = CellProps & { sx?: typeof stackedLink | typeof columnLink };

/**
 * An unusable number gives false, which React draws as nothing, so no broken link appears. The
 * remaining props go to the link unchanged.
 */
function PhoneLink({ customer: { phone }, ...look }: LinkProps) {
  return (
    isUsablePhone(phone) && (
      <ContactLink href={toTelLink(phone)} {...look}>
        {formatPhoneInternational(phone)}
      </ContactLink>
    )
  );
}

/**
 * The visible text is cut to 30, while the link keeps the full address. An empty or missing email
 * draws nothing.
 */
function MailLink({ customer: { email }, ...look }: LinkProps) {
  return (
    email && (
      <ContactLink href={mailtoAddress(email)} target="_blank" rel="noreferrer" {...look}>
        {cutTo(30, email)}
      </ContactLink>
    )
  );
}

/**
 * Entries that do not apply become false: "All Locations" needs more than one location, and "Edit
 * Location" needs an address from `customerPaths`. "Add Location" stays in the list for a customer
 * that is shared in, but carries a refusal; for others `refusal` is not set to a text.
 */
function CustomerMenu({ customer }: CellProps) {
  const { editCustomer, editLocation, addLocation, detail } = customerPaths(customer);
  return (
    <RowMenu
      entries={[
        { label: "Edit Customer", to: editCustomer },
        customer.locations.length > 1 && { label: "All Locations", to: detail },
        Boolean(editLocation) && { label: "Edit Location", to: editLocation },
        { label: "Add Location", to: addLocation, refusal: customer.isSharedIn && NO_LOCATION_FOR_SHARED },
      ]}
    />
  );
}
