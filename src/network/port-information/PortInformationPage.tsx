/*
 * Shows one port's information and lets its name be changed. The port number in the route counts
 * from 1 and becomes an index into the list that the reader reports, and the rename uses that same
 * list. Saving reads the configuration again, replaces the one name, sends the result, waits for
 * the device to settle, refreshes it and then leaves. A Wi-Fi 6 access point has its own reader
 * and a read-only form.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useParams } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isOnline } from "~/services/devices/ConnectionState";
import { waitSeconds } from "~/services/waitSeconds";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { defaultPortName } from "../ports/portRows";
import { readPortConfigNow, storedPortConfig, usePutNetworkingPortconfigV1Mutation } from "../ports/ports.slice";
import { PortInformationCards } from "./PortInformationCards";
import { readAccessPointPort, readShownPort, type ShownPort } from "./readShownPort";

// The device reports its new name only after a moment.
const SETTLE_SECONDS = 2;

/**
 * The key remounts the page for another port, so that neither the form's input nor the read
 * carries over from the previous one. A route without a number means port 1.
 */
export function PortInformationPage({ portType }: { portType: "lan" | "wan" }) {
  const portNumber = Number(useParams().portNumber || 1);
  return <PortInformation key={`${portType}-${portNumber}`} portType={portType} portNumber={portNumber} />;
}

function PortInformation({ portType, portNumber }: { portType: "lan" | "wan"; portNumber: number }) {
  const { deviceId, type, hasWiFi6, poe, portIdEnabled, connectionState, onUpdateDevice } = useDevice();
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const [putPorts] = usePutNetworkingPortconfigV1Mutation();
  const command = useCommand();

  const index = portNumber - 1;
  const isWiFi6AccessPoint = type === "WAP" && Boolean(hasWiFi6);
  // A device that is offline or has Wi-Fi 6 can be viewed but not renamed.
  const canSave = isOnline(connectionState) && !hasWiFi6;
  const leave = () => goBackOr(`${url}/details`);

  const read = useFreshRead(() =>
    isWiFi6AccessPoint ? readAccessPointPort(deviceId, index) : readShownPort(deviceId, portType, index, portIdEnabled),
  );
  const shown = read.currentData;
  // This has to follow the hooks, whose order must not change between renders. Below it, shown is
  // set for the form and for rename.
  if (!shown) return <WaitOrFailure read={read} text="The port could not be read." wait={<PageLoadingIndicator />} />;
  const storedName = shown.port.name || defaultPortName(portNumber);

  async function rename(list: ShownPort["list"], newName: string) {
    // Read at the time of the write, so that names changed elsewhere since the page was loaded are
    // kept.
    const { lanPorts, wanPorts, [list]: ports } = await readPortConfigNow(deviceId, portIdEnabled);
    // Thrown before anything is sent; command.run turns it into the failure message.
    if (!ports?.[index]) throw new Error(`The device has no port ${portNumber}`);
    const renamed = ports.map(({ name, setSpeed, duplex }, position) => ({ name: position === index ? newName : name, setSpeed, duplex }));
    // The computed key comes last, so the renamed list replaces the one just read, while the other
    // list goes back unchanged.
    await putPorts({ deviceId, lanPorts, wanPorts, [list]: renamed }).unwrap();
  }

  const save = async ({ name }: { name: string }) => {
    if (!canSave) return;
    const isSaved = await command.run({
      send: () => storedPortConfig(deviceId, portIdEnabled).write(() => rename(shown.list, name)),
      failure: "Unable to update port name. Please try again",
    });
    // After a failure the page stays open, so that the name can be sent again.
    if (!isSaved) return;
    // It runs on when the page is left: the port's card is to show the new name all the same.
    await waitSeconds(SETTLE_SECONDS);
    onUpdateDevice();
    leave();
  };

  return (
    <PageBase
      page="port-information"
      title={`${storedName} Information`}
      description="Configure the name, and view more information about this port."
      backClickHandler={leave}
    >
      <Box sx={{ "& .Footer__wrapper": { px: 0 } }}>
        <FormPage
          noPadding
          values={{ name: storedName }}
          footer={<Footer shadowless confirmButtonDisabled={!canSave} onCancel={leave} />}
          onSubmit={save}
        >
          <Stack sx={{ gap: 5 }}>
            <PortNameField isReadOnly={isWiFi6AccessPoint} />
            {shown.poe === "failed" && (
              <ReadFailure text="The PoE settings could not be read." isReloading={read.isFetching} onReload={read.refetch} />
            )}
            <PortInformationCards {...shown} isWiFi6AccessPoint={isWiFi6AccessPoint} supply={poe} />
          </Stack>
        </FormPage>
      </Box>
    </PageBase>
  );
}

/**
 * An empty name is refused on submit, and the input itself stops typing at 30 characters.
 */
function PortNameField({ isReadOnly }: { isReadOnly: boolean }) {
  return (
    <FormField
      required
      name="name"
      label="Port Name"
      placeholder="ex. Port 1"
      disabled={isReadOnly}
      validation={{ required: "Port name is required." }}
      slotProps={{ htmlInput: { maxLength: 30 } }}
      sx={{ maxWidth: 420 }}
    />
  );
}
