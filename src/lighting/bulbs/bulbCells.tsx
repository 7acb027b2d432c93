/*
 * Renders the name, signal, flash and reboot cells for one bulb in a grid row. Each cell takes the
 * row's bulb, and those that can take focus also get a tabIndex from the caller. Flashing goes
 * through a flashes object handed in from outside, while a reboot is sent from the button itself
 * and reported in a snackbar. Both buttons are disabled while isReachable turns the bulb down.
 */
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import RestartAlt from "@mui/icons-material/RestartAlt";
import Wifi from "@mui/icons-material/Wifi";
import Wifi1Bar from "@mui/icons-material/Wifi1Bar";
import Wifi2Bar from "@mui/icons-material/Wifi2Bar";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import type { SxProps, Theme } from "@mui/material/styles";
import { useLocationIds } from "~/locations/useLocationIds";
import { deviceAddress } from "~/services/session/addresses";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { TextLink } from "~/ui/text/TextLink";
import { sxList } from "~/ui/theme/sxList";
import { type Bulb, isReachable } from "../bulb";
import { CardTitle } from "../gridParts";
import { useRebootBulbMutation } from "../lighting.slice";
import { type Flashes, useFlashButton } from "../useBulbFlash";

export type BulbTableType = "ungrouped" | "grouped" | "bulbGroupDetailsBulbsList";

type CellProps = { bulb: Bulb; tabIndex?: number };

type NameProps = CellProps & { isCardView: boolean; tableType?: BulbTableType; actions: GridAction[] };

/**
 * Links the name to the details address for the "grouped" table alone; the other two table types
 * get plain text. The health status and the actions are used just in card view, where the title
 * has to carry them.
 */
export function BulbNameCell({ bulb, tabIndex, isCardView, tableType = "ungrouped", actions }: NameProps) {
  const address = deviceAddress({ ...useLocationIds(), deviceId: String(bulb.id) }, "details");
  const name =
    tableType === "grouped" ? (
      <TextLink className="cell-text" variant="inherit" to={address} tabIndex={tabIndex}>
        {bulb.name}
      </TextLink>
    ) : (
      <span className="cell-text">{bulb.name}</span>
    );
  if (!isCardView) return name;
  return (
    <CardTitle health={bulb.status} actions={actions}>
      {name}
    </CardTitle>
  );
}

/**
 * Sorts a level into four looks: 1 is weak, 2 is fair, 3 to 5 are good. Whatever is left, such as
 * undefined, 0 or 6, falls through to "No signal".
 */
function signalLook(level?: number) {
  if (level === 1) return { Icon: Wifi1Bar, color: "error", label: "Weak signal" } as const;
  if (level === 2) return { Icon: Wifi2Bar, color: "warning", label: "Fair signal" } as const;
  if (level === 3 || level === 4 || level === 5) return { Icon: Wifi, color: "success", label: "Good signal" } as const;
  return { Icon: Wifi, color: "disabled", label: "No signal" } as const;
}

/**
 * Both icons sit in the same grid cell, so they overlap instead of standing side by side.
 */
const layer = { gridArea: "1 / 1", fontSize: 16 };

/**
 * Level 2 draws the two-bar icon over a faded full one, so the missing bar stays visible. Good and
 * absent signals already use the full icon, so they get no backdrop and differ by colour and
 * label.
 */
export function SignalStrengthIcon({ level, sx }: { level?: number; sx?: SxProps<Theme> }) {
  const { Icon, color, label } = signalLook(level);
  return (
    <Box component="span" role="img" title={label} sx={sxList({ display: "inline-grid" }, sx)}>
      {Icon !== Wifi && <Wifi sx={{ ...layer, color: "text.primary", opacity: 0.3 }} />}
      <Icon color={color} data-testid="WifiIconColor" sx={layer} />
    </Box>
  );
}

export function BulbFlashButton({ bulb, tabIndex, flashes }: CellProps & { flashes: Flashes }) {
  // The hook takes a list of ids; a row passes just its own.
  const { color, onFlash, isFlashing } = useFlashButton(flashes, [bulb.id]);
  return (
    <IconButton
      id={`flash-bulb-${bulb.id}-button`}
      size="small"
      aria-label={`Flash ${bulb.name}`}
      aria-pressed={isFlashing}
      color={color}
      tabIndex={tabIndex}
      disabled={!isReachable(bulb)}
      onClick={onFlash}
    >
      <LightbulbOutlined fontSize="small" />
    </IconButton>
  );
}

export function BulbRebootButton({ bulb, tabIndex }: CellProps) {
  const { locationId } = useLocationIds();
  const [send, { isLoading }] = useRebootBulbMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  // The mutation's promise resolves with an error field instead of rejecting, so the result is
  // tested and no try/catch is needed. isLoading keeps the button disabled until the answer
  // arrives, which prevents a second request from the same cell.
  async function reboot() {
    const { error } = await send({ locationId, id: bulb.id });
    if (error) enqueueErrorSnackbar("Unable to reboot bulb");
    else enqueueSuccessSnackbar(`${bulb.name} is rebooting.`);
  }

  return (
    <IconButton
      size="small"
      aria-label={`Reboot ${bulb.name}`}
      color="primary"
      tabIndex={tabIndex}
      disabled={isLoading || !isReachable(bulb)}
      onClick={reboot}
    >
      <RestartAlt fontSize="small" />
    </IconButton>
  );
}
