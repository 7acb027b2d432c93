/*
 * Lists the apps installed on a device as cards and lets the user launch one. The widget reads the
 * cards from the protocol content and keeps the positions of those marked active. It draws them in
 * the newer or the older look, and both get their launch logic from `useLaunch`. When a launch is
 * taken, the card calls back and the widget moves the mark to it.
 */
import PlayCircleOutlined from "@mui/icons-material/PlayCircleOutlined";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Grid from "@mui/material/Grid";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { DeviceWidgetCollapsible } from "~/device-page/cards/DeviceWidgetCollapsible";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { componentsOf, textOf } from "~/device-page/protocols/protocolData";
import { type ActionTarget, attemptFailed, useHubPerformAction } from "~/device-page/protocols/useHubPerformAction";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { CardGroup } from "./older/CardGroup";

/**
 * Shared by both looks, like `row`, so titles are cut at the same length in either.
 */
const TITLE_LENGTH = 16;
const row = { display: "flex", alignItems: "center", gap: 2, minHeight: 60 };
// The button stays whole: faded, its label would lack contrast.
const faded = { "& > :not(button)": { opacity: 0.87 } };

/**
 * `onLaunched` is handed to the hub action as `onTaken`, so it does not run on the click itself.
 */
type CardProps = { title: string; action: string; isActive: boolean; target: ActionTarget; onLaunched(): void };

export default function InstalledAppsWidget({ deviceDetails, widgetData }: WidgetProps) {
  const isNewer = useNewerLook();
  // A card's `position` identifies it from here on: as its React key and in the list of active
  // marks.
  const apps = componentsOf(widgetData.content, "AppCard");
  // A launch sets the marks until the record brings other ones.
  const [activePositions, setActivePositions] = useFollowingState(
    apps.filter(({ props }) => props.isActive).map(({ position }) => position),
  );

  // Both candidates are defined at module level, so the choice keeps its identity between renders
  // and the cards keep their state; only a change of look mounts them anew.
  const AppCardOfLook = isNewer ? InstalledAppCard : AppCard;
  // The record may mark several apps, but a launch leaves one: with positions 0 and 2 active,
  // launching the app at 3 replaces the list with just 3.
  const cards = apps.map(({ position, props }) => (
    <AppCardOfLook
      key={position}
      title={textOf(props.title)}
      action={textOf(props.action)}
      isActive={activePositions.includes(position)}
      target={{ deviceDetails, protocol: widgetData.protocol }}
      onLaunched={() => setActivePositions([position])}
    />
  ));

  // The older look keeps its titled frame even when there are no apps, while the newer one shows
  // nothing.
  if (!isNewer)
    return (
      <CardGroup title="Installed Apps" className="AppGroup" columnWidth="310px">
        {cards}
      </CardGroup>
    );
  if (apps.length === 0) return null;
  return (
    <DeviceWidgetCollapsible title={textOf(widgetData.title) || "Installed Apps"} connectionState={deviceDetails.connectionState}>
      <Grid container spacing={2} sx={{ width: "100%" }}>
        {cards}
      </Grid>
    </DeviceWidgetCollapsible>
  );
}

/**
 * Binds a card's action to the hub. The result is the same for both looks; `look` is only passed
 * on to the hub hook.
 */
function useLaunch({ title, action, target, onLaunched }: CardProps, look: "newer" | "older") {
  const { perform, isBusy, isConnected } = useHubPerformAction(target, look);
  function launch() {
    // A card without an action stays visible, but its click does nothing. The failure message is
    // built from "launch" and the title, or from "launch the app" when the title is empty.
    if (action) perform(action, { failure: attemptFailed(`launch ${title || "the app"}`), onTaken: onLaunched });
  }
  return { launch, isBusy, isConnected };
}

/**
 * The right-hand side shows one of three things: progress while busy, "Active" for a marked app,
 * or the Launch button. An active app therefore has no button to launch it again, and the button
 * is disabled while the device is not connected.
 */
function InstalledAppCard(props: CardProps) {
  const { title, isActive } = props;
  const { launch, isBusy, isConnected } = useLaunch(props, "newer");
  return (
    <Grid size={{ xs: 12, sm: 6, md: 4, lg: 3 }}>
      <Paper variant="outlined" role="group" aria-label={title} sx={[row, { px: 2 }, isActive ? { borderColor: "primary.main" } : faded]}>
        <PlayCircleOutlined color={isActive ? "primary" : "disabled"} />
        <TruncatedText showTooltip maxLength={TITLE_LENGTH} sx={{ flex: 1 }}>
          {title}
        </TruncatedText>
        {isBusy && <CircularProgress size={24} aria-label="Launching" />}
        {!isBusy && isActive && (
          <Typography variant="caption" color="primary">
            Active
          </Typography>
        )}
        {!isBusy && !isActive && (
          <Button size="small" variant="contained" disabled={!isConnected} onClick={launch}>
            Launch
          </Button>
        )}
      </Paper>
    </Grid>
  );
}

/**
 * Follows the same three states as `InstalledAppCard`, so a change to their order belongs in both.
 */
function AppCard(props: CardProps) {
  const { title, isActive } = props;
  const { launch, isBusy, isConnected } = useLaunch(props, "older");
  return (
    <Card role="group" aria-label={title} sx={row}>
      <FontIcon variant="play" size="xx-large" color={isActive ? "primary" : "disabled"} />
      <TruncatedText variant="h4" component="h3" maxLength={TITLE_LENGTH} sx={{ flex: 1 }}>
        {title}
      </TruncatedText>
      {isBusy && <LegacyProgress />}
      {!isBusy && isActive && <Typography variant="caption">Active</Typography>}
      {!isBusy && !isActive && (
        <LegacyButton size="small" disabled={!isConnected} onClick={launch}>
          Launch
        </LegacyButton>
      )}
    </Card>
  );
}
