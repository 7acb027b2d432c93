/*
 * Edits the DHCP options of one interface in a dialog. The record of the LAN or WAN side is read
 * afresh, the entry for the chosen port is picked out of it, and its options become form rows.
 * Saving turns the rows back into plain options, sends them, and then waits for the router to
 * apply them before reporting success. The form is mounted only once the record is there, because
 * its default values are built from it.
 */
import DialogContent from "@mui/material/DialogContent";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { RouterDialog, RouterDialogForm } from "../RouterDialog";
import { routerFailureText } from "../routerFailureText";
import { DhcpOptionsForm, type DhcpOptionsValues, toOptionRow } from "./DhcpOptionsForm";
import { type DhcpOptionsRecord, storedDhcpOptions, usePutRouterDhcpoptionsV1Mutation } from "./dhcpOptions.slice";

const APPLYING_SECONDS = 20;

/** `port` is "LAN", or the position of a WAN from 0. */
type Props = { deviceId: string; port: "LAN" | number; onClose(): void };

function interfaceEntry({ dhcpOptions }: DhcpOptionsRecord, port: Props["port"]) {
  // A LAN without an entry starts from a bare one, so its first option can be added.
  if (port === "LAN") return dhcpOptions.find((entry) => entry.interface === port) ?? { interface: port };
  // Positions count from 0 and names from 1: port 0 is "WAN1".
  const name = `WAN${port + 1}`;
  // The entry is sought by name first and by position second. The spread comes last, so an entry
  // found by position keeps its own interface name, and that name is what gets saved. With no
  // entry at all, port 1 yields just `{ interface: "WAN2" }`.
  return { interface: name, ...(dhcpOptions.find((entry) => entry.interface === name) ?? dhcpOptions[port]) };
}

export function DhcpOptionsDialog({ deviceId, port, onClose }: Props) {
  const side = port === "LAN" ? "lan" : "wan";
  const stored = storedDhcpOptions(deviceId, side);
  const read = useFreshRead(stored.read);
  const [putOptions] = usePutRouterDhcpoptionsV1Mutation();
  const command = useCommand();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const waitSeconds = useWaitSeconds();

  async function save(values: DhcpOptionsValues) {
    // `codeName` and `newAdd` serve the form alone and are taken out of the request.
    const options = values.options.map(({ codeName: _codeName, newAdd: _isNew, ...option }) => {
      // The WAN side is sent its codes as text, so 66 becomes "66"; LAN codes go as the form holds
      // them.
      return { ...option, code: side === "wan" ? String(option.code) : option.code };
    });
    const isSent = await command.run({
      // The request names one interface with its full list of rows, so a deleted option is simply
      // absent from it.
      send: () => stored.write(() => putOptions({ deviceId, side, dhcpOptions: [{ interface: values.interface, options }] }).unwrap()),
      failure: (failure) => routerFailureText(failure, "DHCP Option couldn't be saved, please try again."),
    });
    // False tells the form that nothing was saved, and the wait and the success message are
    // skipped.
    if (!isSent) return false;
    // Who closes the dialog meanwhile hears at once that the options are stored.
    await waitSeconds(APPLYING_SECONDS);
    enqueueSuccessSnackbar("DHCP Option were saved.");
    return true;
  }

  function form(record: DhcpOptionsRecord) {
    // Without a catalogue, every stored option is treated as one with a code typed by hand.
    const catalogue = record.setDHCPOptions ?? [];
    const { options = [], ...entry } = interfaceEntry(record, port);
    const defaultValues = { ...entry, options: options.map((option) => toOptionRow(option, catalogue)) };
    return (
      <RouterDialogForm<DhcpOptionsValues> name="addDhcpOptions" defaultValues={defaultValues} onConfirm={save} onClose={onClose}>
        <DhcpOptionsForm catalogue={catalogue} />
      </RouterDialogForm>
    );
  }

  return (
    <RouterDialog title="DHCP Options" maxWidth="lg" onClose={onClose}>
      {read.currentData ? (
        form(read.currentData)
      ) : (
        <DialogContent>
          <WaitOrFailure read={read} text="The DHCP options could not be read." />
        </DialogContent>
      )}
    </RouterDialog>
  );
}
