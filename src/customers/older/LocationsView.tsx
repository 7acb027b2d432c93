/*
 * Draws up to five locations of a customer as a table, with a button to the full list when there
 * are more. The caller decides on the layout through `isNarrow`: the narrow one folds the address
 * into the name cell and has no row menu. Presses on a bell go to the caller through `onSwitch`,
 * whereas a deletion is handled here by one dialog for all rows.
 */
import Badge from "@mui/material/Badge";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { Link } from "react-router";
import { customerAddress, locationAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";
import type { LocationSummary } from "~/services/slices/Location";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { FirmwareLink } from "../FirmwareLink";
import { LocationMenu, useLocationDeletion } from "./LocationMenu";
import { Bell, OwnPress } from "./listParts";
import { OfflineMark } from "./OfflineMark";

/**
 * Serves as the cut and as the bound for the button: five locations show no `More`, six show five
 * rows and the button.
 */
const MOST_LISTED = 5;

/**
 * These three are shared by both layouts. The wide one adds widths by spreading them, so a change
 * here reaches both.
 */
const name: TableColumn = { name: "name", id: "locationNameDropdownTable__header", label: "Locations" };
const update: TableColumn = { name: "update", id: "updateDropdownTable__header", align: "center", padding: 0 };
const notify: TableColumn = { name: "notify", id: "notifyDropdownTable__header", padding: 0 };

const wideColumns: TableColumn[] = [
  name,
  { name: "address", id: "locationAddressDropdownTable__header" },
  { ...update, width: "9%" },
  { ...notify, width: "6.5%" },
  { name: "actions", id: "actionsDropdownTable__header", align: "center", width: "2rem", padding: 0 },
];
/**
 * The address has no column here because `NarrowLocation` draws it. The actions column remains,
 * though its cells are empty strings.
 */
const narrowColumns: TableColumn[] = [name, update, notify, { name: "actions", id: "actionsDropdownTableMobile__header", padding: 0 }];

type Props = { customer: Customer; isNarrow: boolean; onSwitch(location: LocationSummary): void };

/** The first locations of a customer, below its row. */
export function LocationsView({ customer: { customerId, locations, totalLocations }, isNarrow, onSwitch }: Props) {
  const { askToDelete, deleteDialog } = useLocationDeletion(customerId, { listsCustomers: true });

  // Takes the locations in the order the customer brings them; nothing is sorted here. `slice`
  // also copes with fewer than five.
  const rows = locations.slice(0, MOST_LISTED).map((location) => {
    const ids = { customerId, locationId: location.locationId };
    // A press on the row opens the location, so the controls inside it have to keep their presses
    // to themselves: the firmware link and the bell do so through `OwnPress`, and the menu through
    // `RowMenu`.
    return {
      key: location.locationId,
      linksTo: locationAddress(ids),
      name: isNarrow ? (
        <NarrowLocation location={location} />
      ) : (
        <>
          <OfflineMark count={location.offlineDeviceCount} showsCount /> {location.name}
        </>
      ),
      address: location.address ?? "",
      update: (
        <OwnPress>
          {location.hasFirmwareUpdates && <FirmwareLink label={isNarrow ? "sort asc" : "download"} to={locationAddress(ids, "devices")} />}
        </OwnPress>
      ),
      notify: <Bell isOn={location.hasNotificationsEnabled} onPress={() => onSwitch(location)} />,
      actions: isNarrow ? "" : <LocationMenu ids={ids} onDelete={() => askToDelete(location.locationId)} />,
    };
  });

  // The button goes by `totalLocations` and not by the length of the array, so it doesn't depend
  // on how many locations came along with the customer.
  return (
    <Box sx={{ pl: isNarrow ? 0 : 5 }}>
      <Table
        variant="scale"
        rowHeight="small"
        displayLinksToArrow={false}
        columnConfig={isNarrow ? narrowColumns : wideColumns}
        rowData={rows}
      />
      {totalLocations > MOST_LISTED && (
        <Button component={Link} to={customerAddress(customerId, "more-locations")} sx={{ my: 1 }}>
          More
        </Button>
      )}
      {deleteDialog}
    </Box>
  );
}

function NarrowLocation({ location: { name, address, offlineDeviceCount } }: { location: LocationSummary }) {
  // "1 Quay Road, Portland, ME, 04101" gives the street "1 Quay Road" and the second line
  // "Portland, ME"; whatever follows the third part is not shown. A missing address splits into
  // one empty string, which leaves both lines empty instead of failing.
  const [street, ...rest] = (address ?? "").split(",").map((part) => part.trim());
  // The badge hides itself at a count of 0, so without offline devices just the icon in its `info`
  // colour remains.
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <Badge badgeContent={offlineDeviceCount} sx={{ "& .MuiBadge-badge": { color: "ink.error" } }}>
        <FontIcon variant="location" size="x-large" color={offlineDeviceCount > 0 ? "danger" : "info"} />
      </Badge>
      <div>
        {name}
        <Box sx={{ color: "text.secondary" }}>{street}</Box>
        <Box sx={{ color: "text.secondary" }}>{rest.slice(0, 2).join(", ")}</Box>
      </div>
    </Stack>
  );
}
