import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { useState } from "react";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { formatMacAddress } from "~/ui/fields/useInputFormatMacAddress";
import { FormField } from "~/ui/form/FormField";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { macAddressRegex } from "~/ui/validators/patterns";
import { RouterDialog, RouterDialogForm } from "../RouterDialog";
import { RuleTable, statusColumn } from "../RuleTable";
import { AddressField, descriptionRules } from "../routerFields";
import { useWarning } from "../useWarning";
import { LanSection, type LanSectionProps } from "./LanSection";
import type { DhcpReservation } from "./lan.slice";
import { isSameMac, useDhcpReservations } from "./useDhcpReservations";

const columns: GridColumn<DhcpReservation>[] = [
  statusColumn,
  { field: "description", headerName: "Description", isTitle: true, flex: 1, minWidth: 150 },
  { field: "ip", headerName: "Static IP Address", flex: 1, minWidth: 170 },
  { field: "mac", headerName: "MAC Address", flex: 1, minWidth: 170 },
];

export function DhcpReservationsSection({ deviceId, isBusy }: Omit<LanSectionProps, "startWait">) {
  const { read, currentReservations, isSaving, save, remove } = useDhcpReservations(deviceId);
  const [dialog, setDialog] = useState<{ edited?: DhcpReservation }>();
  const warn = useWarning();

  async function deleteReservation({ description, mac }: DhcpReservation) {
    if (await warn("Delete Reservation?", { target: [description, mac] })) remove(mac);
  }

  const addButton = (
    <Button name="addReservation" startIcon={<AddIcon />} disabled={!read.currentData} onClick={() => setDialog({})}>
      Add Reservation
    </Button>
  );

  return (
    <LanSection title="DHCP Reservations" buttons={addButton}>
      {isFailedRead(read) ? (
        <WaitOrFailure read={read} text="The reservations could not be read." />
      ) : (
        <RuleTable
          label="DHCP Reservations"
          rows={currentReservations}
          columns={columns}
          getRowId={({ mac }) => mac}
          loading={read.isFetching || isSaving || isBusy}
          emptyText="No DHCP reservations have been created."
          getActions={(reservation) => [
            { label: "Edit", onClick: () => setDialog({ edited: reservation }) },
            { label: "Delete", onClick: () => deleteReservation(reservation) },
          ]}
        />
      )}
      {dialog && (
        <DhcpReservationDialog
          edited={dialog.edited}
          reservations={currentReservations}
          onConfirm={(reservation) => save(reservation, dialog.edited?.mac)}
          onClose={() => setDialog(undefined)}
        />
      )}
    </LanSection>
  );
}

type DialogProps = {
  edited?: DhcpReservation;
  reservations: DhcpReservation[];
  onConfirm(reservation: DhcpReservation): Promise<boolean>;
  onClose(): void;
};

function DhcpReservationDialog({ edited, reservations, onConfirm, onClose }: DialogProps) {
  const others = reservations.filter(({ mac }) => !isSameMac(mac, edited?.mac));

  return (
    <RouterDialog title={`${edited ? "Edit" : "Add"} DHCP Reservations`} onClose={onClose}>
      <RouterDialogForm name="addDhcpReservations" edited={edited} onConfirm={onConfirm} onClose={onClose}>
        <FormField required name="description" label="Description" validation={descriptionRules} />
        <AddressField required name="ip" label="Static IP Address" />
        <FormField
          required
          name="mac"
          label="MAC Address"
          transform={{ output: formatMacAddress }}
          validation={{
            pattern: { value: macAddressRegex, message: "Must be a valid MAC address" },
            validate: (typed: string) => !others.some(({ mac }) => isSameMac(mac, typed)) || "Duplicate MAC address",
          }}
        />
        <FormField type="switch" name="enabled" label="DHCP Reservation Enable/Disable" defaultChecked={Boolean(edited)} />
      </RouterDialogForm>
    </RouterDialog>
  );
}
