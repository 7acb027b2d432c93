/*
 * Draws the buttons that a protocol lists in its content and sends a button's action to the agent
 * when it is clicked. Both looks take their state and click handling from `useActionButton` and
 * differ in how they draw it. They also differ after a click: the newer look passes a success
 * message along and reports an incomplete entry as a failure, while the older one does nothing for
 * such an entry.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import type { MouseEvent } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import { useNewerLook } from "../cards/useNewerLook";
import { useDevice } from "../DeviceContext";
import type { WidgetProps } from "../WidgetProps";
import { type Fields, recordsOf, textOf } from "./protocolData";
import { attemptFailed, useHubPerformAction } from "./useHubPerformAction";

type ButtonProps = Pick<WidgetProps, "deviceDetails"> & { entry: Fields };

export default function ButtonGroupWidget({ deviceDetails, widgetData }: WidgetProps) {
  const isNewer = useNewerLook();
  // An exact match is enough, because `protocolDescriptors` has already rewritten every letter
  // case to "Button". With no buttons left, not even the surrounding card is drawn.
  const entries = recordsOf(widgetData.content).filter(({ type }) => type === "Button");
  if (entries.length === 0) return null;

  // Both candidates are defined at module level, so the type stays the same between renders and
  // React keeps the buttons mounted.
  const EntryButton = isNewer ? ActionButton : LegacyActionButton;
  const row = (
    <Stack direction={{ xs: "column", sm: "row" }} sx={{ flexWrap: "wrap", gap: 2 }}>
      {entries.map((entry) => (
        <EntryButton key={`${textOf(entry.title)}-${JSON.stringify(entry.action)}`} entry={entry} deviceDetails={deviceDetails} />
      ))}
    </Stack>
  );
  if (!isNewer) return row;
  return (
    <ConfigurationToggle v2 title={textOf(widgetData.title)} connectionState={deviceDetails.connectionState}>
      {row}
    </ConfigurationToggle>
  );
}

function useActionButton({ entry, deviceDetails }: ButtonProps, look: "newer" | "older") {
  const protocol = textOf(entry.protocol);
  const title = textOf(entry.title);
  const agent = useHubPerformAction({ deviceDetails, protocol }, look);
  const { onUpdateDevice } = useDevice();
  const failure = attemptFailed(title || "perform the requested action");
  // A button is held back by its own entry, by a command under way, or by a missing connection.
  const isDisabled = Boolean(entry.isDisabled) || agent.isBusy || !agent.isConnected;

  async function handleClick(event: MouseEvent) {
    event.preventDefault();
    if (isDisabled) return;
    // The action is compared with undefined and null instead of being tested for truth, because 0
    // is a valid action: "Standby" sends `action: 0`.
    const isComplete = agent.hasIds && protocol && entry.action !== undefined && entry.action !== null;
    if (look === "older") {
      if (isComplete && !(await agent.perform(entry.action, { failure }))) onUpdateDevice();
    } else if (isComplete) agent.perform(entry.action, { success: `${title || "Action"} performed successfully.`, failure });
    else agent.tellFailure(failure);
  }

  const icon = textOf(entry.iconClass) && <FontIcon variant={textOf(entry.iconClass)} />;
  // An entry without a class counts as "blue", which the newer look draws without an extra class
  // and the older one as its flat variant.
  return { title, icon, buttonClass: textOf(entry.buttonClass) || "blue", isLoading: agent.isBusy, isDisabled, handleClick };
}

function ActionButton(props: ButtonProps) {
  const { title, icon, buttonClass, isLoading, isDisabled, handleClick } = useActionButton(props, "newer");
  return (
    <Button
      variant="contained"
      className={buttonClass === "blue" ? undefined : buttonClass}
      disabled={isDisabled}
      startIcon={isLoading ? <CircularProgress size={16} color="inherit" aria-label="Working" /> : icon}
      onClick={handleClick}
    >
      {title}
    </Button>
  );
}

/**
 * The label is moved and faded but stays in the layout, so the button keeps its width while the
 * spinner lies over it.
 */
const slidingLabel = { display: "inline-flex", alignItems: "center", gap: 1, transition: "transform 0.3s, opacity 0.3s" };

function LegacyActionButton(props: ButtonProps) {
  const { title, icon, buttonClass, isLoading, isDisabled, handleClick } = useActionButton(props, "older");
  return (
    <LegacyButton variant={buttonClass === "blue" ? "flat" : "outlined"} disabled={isDisabled} onClick={handleClick}>
      <Box component="span" sx={[slidingLabel, isLoading && { transform: "translateY(-100%)", opacity: 0 }]}>
        {icon}
        {title}
      </Box>
      {isLoading && <CircularProgress size={16} color="inherit" aria-label="Working" sx={{ position: "absolute", inset: 0, m: "auto" }} />}
    </LegacyButton>
  );
}
