/*
 * Shows the settings page for content filtering, or sends the visitor back where the device has
 * none. The page first settles whether the feature is offered, and only then lets `SettingsPage`
 * read the stored record and hand it to the form. The form keeps its own copy of the switch and
 * the level until saving, which asks for confirmation, writes, and then leaves for the configure
 * tab. Turning a visitor away is a component of its own, because leaving has to happen in an
 * effect and not while rendering.
 */
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { failureText } from "~/services/failure";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { useWarning } from "../useWarning";
import { BlockedCategories } from "./ContentFilteringOptionCard";
import { type ContentFilteringRecord, storedContentFiltering, usePutDevicesContentfilteringV1Mutation } from "./contentFiltering.slice";
import { FilteringLevels } from "./FilteringLevels";
import { useOffersContentFiltering } from "./useOffersContentFiltering";

export function RouterContentFilteringPage() {
  const { deviceId, platform } = useDevice();
  const configureTab = `${useDeviceMatch().url}/configure`;
  const { leaveTo } = useLeaveScreen();
  const [isOffered, isKnown] = useOffersContentFiltering(platform);
  // This check must come before the next one: until the flag has been evaluated, `isOffered` isn't
  // final, and a false value would send away a user who may use the page.
  if (!isKnown) return <PageLoadingIndicator />;
  if (!isOffered) return <TurnAway backTo={configureTab} />;

  return (
    <SettingsPage
      title="Content Filtering & Network Security Settings"
      backTo={configureTab}
      read={storedContentFiltering(deviceId).read}
      failureText="The content filtering could not be read."
    >
      {(stored, leave) => <FilteringForm deviceId={deviceId} stored={stored} onCancel={leave} onSaved={() => leaveTo(configureTab)} />}
    </SettingsPage>
  );
}

function TurnAway({ backTo }: { backTo: string }) {
  const { goBackOr } = useLeaveScreen();
  const { enqueueErrorSnackbar } = useSnackbar();
  // An effect may run twice, and Back must not.
  const hasLeft = useRef(false);
  // An effect event sees the current `backTo` and functions without being a dependency, so the
  // effect below can keep its empty list and isn't run again when they change.
  const leave = useEffectEvent(() => {
    if (hasLeft.current) return;
    // Set before leaving, so a second run stops at the check above and neither repeats the message
    // nor goes back two steps.
    hasLeft.current = true;
    enqueueErrorSnackbar("Content Filtering is not available for this device.");
    goBackOr(backTo);
  });
  useEffect(() => leave(), []);
  return null;
}

type FormProps = { deviceId: string; stored: ContentFilteringRecord; onCancel(): void; onSaved(): void };

/**
 * The stored values are only the starting point: `useState` ignores later changes of `stored`, so
 * a record that is read again doesn't overwrite what the user has set.
 */
function FilteringForm({ deviceId, stored, onCancel, onSaved }: FormProps) {
  // A record without the field counts as switched off.
  const [enabled, setEnabled] = useState(Boolean(stored.isContentFilteringEnabled));
  // The level is held here and not in the cards, which disappear while the switch is off.
  // Switching off and on again therefore brings back the level last picked.
  const [level, setLevel] = useState(stored.contentFilteringOption || "BASIC");
  const [putFiltering] = usePutDevicesContentfilteringV1Mutation();
  const command = useCommand();
  const warn = useWarning();

  async function save() {
    const isWanted = await warn("Update Content Filtering?", {
      v2: true,
      content: "Applying these settings may take a few minutes. Network connectivity may be affected.",
      confirmButtonId: "contentFilterConfirm__confirmButton",
      closeButtonId: "contentFilterClose__closeButton",
    });
    // Declining the warning sends nothing and leaves the form with its edits.
    if (!isWanted) return;
    // Switched off, the level is undefined and drops out of the JSON body: `enabled` false with
    // "STRICT" picked sends just `enableContentFiltering: false` and the device.
    const change = { deviceId, enableContentFiltering: enabled, contentFilteringOption: enabled ? level : undefined };
    // The mutation runs inside `write` of the same stored record that the page reads. `unwrap`
    // makes a refused request reject; without it the promise would resolve with an error object
    // and look like a success.
    const isSaved = await command.run({
      send: () => storedContentFiltering(deviceId).write(() => putFiltering(change).unwrap()),
      success: "Settings saved successfully",
      failure: (failure) => failureText(failure, "Unable to save settings. Please try again.", ["internalError", "description"]),
    });
    // A failed save stays on the page, so the user can try again with the same settings.
    if (isSaved) onSaved();
  }

  return (
    <FormV2 onSuccess={save}>
      <WidgetSurface v2 sx={{ ...dividerBorder, gap: 1 }}>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
          <Typography variant="h2">Enable Basic Security</Typography>
          <Switch
            checked={enabled}
            onChange={(_event, isOn) => setEnabled(isOn)}
            slotProps={{ input: { "aria-label": "Enable Basic Security" } }}
          />
        </Stack>
        <Typography color="textSecondary">
          This setting applies to all data and users at this location. Protect against&nbsp; websites and IP addresses that have been
          identified as a security risk, blocking the following:
        </Typography>
        <BlockedCategories
          names={["Malicious websites", "Phishing URLs", "Spam URLs", "Dynamic DNS sites", "Botnet and C2", "Advertising"]}
        />
      </WidgetSurface>
      {enabled && (
        <WidgetSurface v2 sx={{ ...dividerBorder, mt: 3 }}>
          <Typography variant="h2">Content Filtering</Typography>
          <FilteringLevels level={level} onChange={setLevel} />
        </WidgetSurface>
      )}
      <FormActions rightAligned onCancel={onCancel} />
    </FormV2>
  );
}
