/*
 * Offers a scan for each Zigbee mesh and, while one is running, a stop button in its place. State
 * and commands come from `useZigbeeMeshScan`; this component only turns them into labels, a
 * tooltip and disabled states.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Stop from "@mui/icons-material/Stop";
import Box from "@mui/material/Box";
import Button, { type ButtonProps } from "@mui/material/Button";
import { SplitButton } from "~/ui/menus/SplitButton";
import { Explanation } from "~/ui/text/Explanation";
import { useZigbeeMeshScan } from "./useZigbeeMeshScan";

type Props = Pick<ButtonProps, "disabled" | "startIcon" | "endIcon" | "sx" | "variant"> & { tooltipMessage?: string };

/**
 * The order decides: loading and a failed read also leave the list empty, so they have to be told
 * apart before "no Zigbee mesh" is claimed.
 */
function explain(scan: ReturnType<typeof useZigbeeMeshScan>) {
  if (scan.isMeshNetworksLoading) return "Looking for Zigbee meshes.";
  if (scan.isMeshNetworksUnread) return "The Zigbee meshes could not be read.";
  if (scan.meshNetworks.length === 0) return "This location has no Zigbee mesh to scan.";
  if (scan.isScanning) return "The mesh is open for new bulbs.";
  if (scan.isScanningFailed) return "The last scan failed. Please try again.";
  return scan.isScanningComplete ? "The scan is complete. Scan again to find more bulbs." : "Scan the mesh to find new bulbs.";
}

export function MeshScanButton({ disabled, startIcon, endIcon, sx, tooltipMessage, variant = "outlined" }: Props) {
  const scan = useZigbeeMeshScan();
  const { meshNetworks } = scan;
  // Without a mesh the button stays as a disabled "Scan", so `meshNetworks[index]` is never read
  // from an empty list. The index picks the mesh, as two could share a name.
  const hasMesh = meshNetworks.length > 0;
  // Marks the button when its tooltip has something to explain, unless the caller disabled it or
  // gave an `endIcon`.
  const needsAttention = !disabled && (!hasMesh || scan.isScanningFailed);

  return (
    <Explanation describeChild disableInteractive placement="top" title={tooltipMessage ?? explain(scan)}>
      <Box sx={sx}>
        {scan.isScanning ? (
          <Button
            variant="outlined"
            color="error"
            startIcon={<Stop />}
            disabled={scan.isStopScanDisabled}
            onClick={scan.stopScanMeshNetwork}
          >
            Stop Scan
          </Button>
        ) : (
          <SplitButton
            style={variant}
            options={hasMesh ? meshNetworks.map(({ name }) => `Scan ${name}`) : ["Scan"]}
            disabled={disabled || !hasMesh}
            startIcon={startIcon}
            endIcon={endIcon ?? (needsAttention && <InfoOutlined color="info" />)}
            handleClick={(_label, index) => scan.scanMeshNetwork(meshNetworks[index].id)}
          />
        )}
      </Box>
    </Explanation>
  );
}
