/*
 * Lets the user edit names, addresses and DNS servers of a router's WAN ports, which are stored in
 * two places: the port configuration and the older WAN settings. `readWanPorts` merges both into
 * one list for the rows, and `save` splits the form's flat values into two requests again. The
 * ports are matched by position throughout, so both lists must keep the same order.
 */
import Typography from "@mui/material/Typography";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { storedPortConfig, usePutNetworkingPortconfigV1Mutation } from "~/network/ports/ports.slice";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSavedAlert } from "~/ui/dialogs/useSavedAlert";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { type ContentFilteringRecord, storedContentFiltering } from "../../content-filtering/contentFiltering.slice";
import { type OlderWanPort, storedOlderWanSettings, usePutRouterWansettingsV1Mutation } from "../wanSettings.slice";
import { LegacyWanPortRow } from "./LegacyWanPortRow";

type Stored = { filtering: ContentFilteringRecord; wanPorts: OlderWanPort[] };

/**
 * Fields of the port configuration win over those of the WAN at the same position. A position
 * without a counterpart adds nothing, so the WAN stays as it was.
 */
const withNames = (wanPorts: OlderWanPort[], named: object[] = []): OlderWanPort[] =>
  wanPorts.map((wan, position) => ({ ...wan, ...named[position] }));

/**
 * The reads run one after another, and if one fails the whole read fails: the form is never filled
 * from half of the data.
 */
async function readWanPorts(deviceId: string): Promise<Stored> {
  const filtering = await storedContentFiltering(deviceId).read();
  const { wanPorts } = await storedOlderWanSettings(deviceId).read();
  const config = await storedPortConfig(deviceId).read();
  return { filtering, wanPorts: withNames(wanPorts, config.wanPorts) };
}

/** The router's own widget leads here, whatever the flags say. */
export function LegacyAdvancedWanSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  return (
    <SettingsPage
      title="Advanced WAN Settings"
      description="Manage additional settings for WAN ports"
      backTo={`${url}/configure`}
      read={() => readWanPorts(deviceId)}
      failureText="The WAN settings could not be read."
    >
      {(stored, leave) => <PortForm {...stored} deviceId={deviceId} onDone={leave} />}
    </SettingsPage>
  );
}

function PortForm({ deviceId, filtering, wanPorts, onDone }: Stored & { deviceId: string; onDone(): void }) {
  const [putPortConfig] = usePutNetworkingPortconfigV1Mutation();
  const [putWanSettings] = usePutRouterWansettingsV1Mutation();
  const { openDialog } = useDialog();
  const announceSaved = useSavedAlert(onDone);

  // The values are flat, keyed by field and position: `name-0` is the name of the first WAN,
  // `dns1-1` the first DNS server of the second.
  async function save(values: Record<string, string>) {
    try {
      // The two changes are nested so that both stored records are at hand before anything is
      // sent. `lanPorts` is not edited here but goes back with the request, unchanged.
      await storedPortConfig(deviceId).change(({ lanPorts, wanPorts: ports = [] }) =>
        storedOlderWanSettings(deviceId).change((fresh) => {
          // Only the name comes from the form; duplex and speed are carried over from the stored
          // port.
          const named = ports.map(({ duplex, setSpeed }, position) => ({ duplex, name: values[`name-${position}`], setSpeed }));
          const addressed = fresh.wanPorts.map(({ connection }, position) => {
            const field = (name: string) => values[`${name}-${position}`];
            // The connection type comes from the stored settings, as this form does not send one.
            // Only a static WAN gets the three addresses; for others `staticConnection` is
            // undefined.
            const staticConnection =
              connection === "STATIC" ? { ip: field("ipAddress"), mask: field("mask"), gateway: field("gateway") } : undefined;
            return { dnsMode: field("dnsMode"), dns1: field("dns1"), dns2: field("dns2"), staticConnection };
          });
          // Both requests start together, and one failure is enough to reach the alert below.
          return Promise.all([
            putPortConfig({ deviceId, lanPorts, wanPorts: named }).unwrap(),
            putWanSettings({ deviceId, wanPorts: addressed }).unwrap(),
          ]);
        }),
      );
      announceSaved("Your WAN settings have been saved successfully.");
    } catch {
      // A failed read inside the changes ends here too. The page is not left, so the entries can
      // be sent again.
      openDialog({ variant: "alert", color: "warning", titleContent: "Error", content: "There was a problem saving, please try again." });
    }
  }

  return (
    <FormPage noPadding footer={<Footer shadowless onCancel={onDone} />} onSubmit={save}>
      <WidgetSurface v2 sx={{ ...dividerBorder, gap: 6, mb: 3, pb: 5 }}>
        <Typography variant="h2">WANs</Typography>
        {wanPorts.map((port, position) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a WAN is known by its position
          <LegacyWanPortRow key={position} portInfo={port} portNumber={position} filtering={filtering} />
        ))}
      </WidgetSurface>
    </FormPage>
  );
}
