/*
 * Lists the warnings as collapsible cards, with the neighbours of an access point and their signal
 * per band, and offers the same findings as a download. The nested warnings feed the cards, while
 * the flattened rows go only to the download button. The limit itself lies in isTooClose and
 * isTooStrong, so the chip, the icon and the downloaded text follow one rule: the chip judges a
 * neighbour over its bands together, the icon a single band.
 */
import Wifi from "@mui/icons-material/Wifi";
import Box from "@mui/material/Box";
import Chip from "@mui/material/Chip";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { CsvButton } from "~/ui/grid/export/CsvButton";
import { Explanation } from "~/ui/text/Explanation";
import type { ProximityWarning } from "../jobs/wifiJobs.slice";
import { isTooClose, isTooStrong, type ProximityDownloadRow } from "./useApProximityCheck";

const COLUMNS = ["Parent Device Name", "Parent Device MAC", "Interfering Device Name", "Warning"].map((field) => ({
  field,
  headerName: field,
}));

/**
 * Built once at module level, since it depends on no props, and shared by the tooltips of the
 * chips.
 */
const advice = (
  <>
    <div>Adjust power levels to optimize signal overlap.</div>
    <div>Acceptable range: Lower than -65dBm</div>
  </>
);

type Props = { warnings?: ProximityWarning[]; downloadResults?: ProximityDownloadRow[] };

export function ProximityWarningsReport({ warnings = [], downloadResults = [] }: Props) {
  // Without warnings the heading, the explanation and the download button disappear as well. The
  // defaults make an omitted prop behave like an empty list.
  if (warnings.length === 0) return null;
  // A neighbour may come without a MAC address, so its key falls back to the device name. The chip
  // has a tabIndex because a chip without a click handler takes no focus, and keyboard users could
  // not reach the advice in its tooltip otherwise.
  return (
    <Stack spacing={3} sx={{ width: { xs: "100%", md: "75%" } }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="h5">Report</Typography>
        <CsvButton getFile={() => ({ name: "AP Proximity Warnings", rows: downloadResults, columns: COLUMNS })}>Download Results</CsvButton>
      </Stack>
      <Typography>Use the AP-to-AP RSSI values below to understand how close your access points are to each other.</Typography>
      <Typography>For a good balance of coverage and interference on a given band:</Typography>
      <Typography component="ul">
        <li>Neighboring APs should not see each other stronger than about -65 dBm.</li>
        <li>
          Values stronger than -65 dBm may indicate APs are too close or transmit power is set too high, which can create unnecessary
          overlap and co-channel contention.
        </li>
      </Typography>
      {warnings.map((warning) => (
        <CollapseCard key={warning.macAddress} title={<NameWithMac {...warning} />}>
          <Stack spacing={2}>
            {warning.otherDevices?.map((other) => (
              <Paper key={other.macAddress ?? other.deviceName} variant="outlined" sx={{ p: 3 }}>
                <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2 }}>
                  <Typography>
                    <NameWithMac {...other} />
                  </Typography>
                  {isTooClose(other) && (
                    <Explanation describeChild placement="top" title={advice}>
                      <Chip label="Too Close" color="error" size="small" tabIndex={0} />
                    </Explanation>
                  )}
                </Stack>
                <Divider sx={{ my: 2 }} />
                <Stack direction="row" sx={{ flexWrap: "wrap", gap: 6 }}>
                  {Object.entries(other.signals ?? {}).map(([band, signal]) => (
                    <ProximityBandSignal key={band} band={band} signal={signal} isBroadcasting={other.isBroadcasting} />
                  ))}
                </Stack>
              </Paper>
            ))}
          </Stack>
        </CollapseCard>
      ))}
    </Stack>
  );
}

/**
 * Callers spread a whole warning or neighbour into this, but only these two fields are read. The
 * explicit space is needed because JSX drops the whitespace around a line break.
 */
function NameWithMac({ deviceName, macAddress }: { deviceName: string; macAddress?: string }) {
  return (
    <>
      {deviceName}{" "}
      <Box component="span" sx={{ color: "text.secondary" }}>
        ({macAddress})
      </Box>
    </>
  );
}

/**
 * Both signal and isBroadcasting are looked up under the same band name, so the two records of a
 * neighbour have to use equal keys.
 */
type SignalProps = { band: string; signal: number; isBroadcasting?: Record<string, boolean> };

/**
 * The icon is judged by the signal alone, the text by isBroadcasting. A band at -64 with no entry
 * in isBroadcasting therefore shows a dash beside an icon in the error colour, and one at -65 that
 * is broadcasting shows "-65 dBm" beside a grey icon.
 */
function ProximityBandSignal({ band, signal, isBroadcasting = {} }: SignalProps) {
  return (
    <div>
      <Typography variant="caption" color="textSecondary" sx={{ textTransform: "none" }}>
        {band}
      </Typography>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <Wifi fontSize="small" color={isTooStrong(signal) ? "error" : "disabled"} />
        <Typography>{isBroadcasting[band] ? `${signal} dBm` : "-"}</Typography>
      </Stack>
    </div>
  );
}
