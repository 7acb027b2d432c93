/*
 * The confirmation steps for clearing a project and for unregistering a controller, each ending in
 * a field where a given word must be typed exactly. The field keeps the text to itself and tells
 * its parent on each change whether it matches, and the parent uses that to enable its button.
 * Enter confirms a clearing but not an unregistration, which passes no `onEnter`. The requests
 * that change anything are left to the parent.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { skipToken } from "@reduxjs/toolkit/query";
import { type KeyboardEvent, useId, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import type { AutomationController } from "../project/controllerRows";
import { projectTypeName } from "../projectTypes";
import { useWholeCustomer } from "./useLocationAutomationProject";

type WordProps = { word: string; prompt: string; onMatchChange: (isMatch: boolean) => void; onEnter?: () => void };

function WordField({ word, prompt, onMatchChange, onEnter }: WordProps) {
  // Ties the prompt to the input through `aria-labelledby`, as the field has no label of its own.
  // A generated id keeps several fields on a page apart.
  const promptId = useId();
  const [typed, setTyped] = useState("");

  function confirmOnEnter(event: KeyboardEvent) {
    if (event.key !== "Enter") return;
    // The field may stand in a wizard's form.
    event.preventDefault();
    // The comparison is exact, without trimming or change of case: neither `clear` nor `CLEAR`
    // followed by a space confirms `CLEAR`.
    if (typed === word) onEnter?.();
  }

  return (
    <Stack spacing={1}>
      <Typography id={promptId} sx={{ userSelect: "none" }}>
        {prompt}
      </Typography>
      <TextField
        inputRef={useAutoFocus<HTMLInputElement>()}
        placeholder={`Type '${word}'`}
        autoComplete="off"
        value={typed}
        onChange={({ target }) => {
          setTyped(target.value);
          // Compares the new value, because `typed` still holds the former text within this
          // handler. A mismatch is reported too, so editing a word that matched takes the
          // permission back.
          onMatchChange(target.value === word);
        }}
        onKeyDown={confirmOnEnter}
        slotProps={{ htmlInput: { "aria-labelledby": promptId, autoCapitalize: "characters", autoCorrect: "off", spellCheck: false } }}
      />
    </Stack>
  );
}

/**
 * `onConfirmClear` runs from the keyboard with no disabled button in between, so the caller must
 * guard against repeated calls. A rejection is dropped, so the caller must also report failures
 * itself.
 */
type ClearProps = { setCanClear: (canClear: boolean) => void; onConfirmClear: () => Promise<unknown> };

export function ClearProjectConfirmation({ setCanClear, onConfirmClear }: ClearProps) {
  return (
    <Stack spacing={2}>
      <Typography sx={{ userSelect: "none" }}>
        We've detected a primary controller. This will delete any configurations applied to the primary controller.
      </Typography>
      <WordField
        word="CLEAR"
        prompt="To clear this project, type 'CLEAR' below:"
        onMatchChange={setCanClear}
        onEnter={() => onConfirmClear().catch(() => {})}
      />
    </Stack>
  );
}

/**
 * Holds just the fields that the confirmation shows, so a caller can build it without having a
 * whole controller row.
 */
export type PrimaryController = Pick<AutomationController, "name" | "projectType" | "statusInfo"> & {
  deviceDetails?: { lanAddress?: string; macAddress?: string; activeMacAddress?: string };
};

type UnregisterProps = {
  primaryController?: PrimaryController;
  isLoading?: boolean;
  /**
   * Called only when the text changes, not when the field appears, so the caller's flag has to
   * start as false.
   */
  setCanUnregister: (canUnregister: boolean) => void;
  /** Both are the route's unless given. */
  locationId?: string;
  customerId?: string;
};

export function UnregisterControllerConfirmation({ primaryController, isLoading = false, setCanUnregister, ...place }: UnregisterProps) {
  const route = useLocationIds();
  // With `||`, an id that is given but empty also falls back to the route's.
  const locationId = place.locationId || route.locationId;
  const customerId = place.customerId || route.customerId;
  const customer = useWholeCustomer(customerId).currentData?.items[0];
  // Needs both ids and is skipped otherwise. `currentData` belongs to the present arguments only,
  // so the name of a former location is not shown while the next one is being read.
  const location = useGetLocationsV3Query(locationId && customerId ? { locationId, customerId } : skipToken).currentData?.items[0];

  // Comes before the test for a missing controller, so that a load in progress isn't announced as
  // a failure. Both returns stand after the hooks, which React needs to be called in the same
  // order on each render.
  if (isLoading) {
    return (
      <Stack role="status" direction="row" spacing={2} sx={{ alignItems: "center" }}>
        <CircularProgress aria-hidden size={20} />
        <Typography>Loading controller information...</Typography>
      </Stack>
    );
  }
  if (!primaryController)
    return <Typography sx={{ color: "ink.error" }}>Unable to load controller information. Please try again.</Typography>;

  const { name, projectType = "", statusInfo, deviceDetails } = primaryController;
  // The keys are the labels on screen, and their order here is the order of the rows. The customer
  // and location show "N/A" until their reads have answered, without holding up the confirmation.
  const facts = {
    "CUSTOMER:": customer?.name || "N/A",
    "LOCATION:": location?.name || "N/A",
    "IP ADDRESS:": deviceDetails?.lanAddress || "N/A",
    "MAC ADDRESS:": deviceDetails?.macAddress || deviceDetails?.activeMacAddress || "N/A",
    "STATUS:": statusInfo || "Status info unavailable",
  };
  return (
    <Stack spacing={2}>
      <Typography>
        We have detected a registered primary controller. Before deleting devices you must unregister the primary controller.
      </Typography>
      <Box sx={{ p: 2, border: 1, borderColor: "divider", borderRadius: 1, overflowWrap: "anywhere" }}>
        <Typography sx={{ mb: 1, fontWeight: 500 }}>{`${projectTypeName(projectType)} ${name} (Primary)`}</Typography>
        <Box component="dl" sx={{ display: "grid", gridTemplateColumns: "max-content 1fr", gap: "4px 16px", m: 0, typography: "body2" }}>
          {Object.entries(facts).map(([label, value]) => (
            <Box key={label} sx={{ display: "contents", "& dt": { color: "text.secondary" }, "& dd": { m: 0 } }}>
              <dt>{label}</dt>
              <dd>{value}</dd>
            </Box>
          ))}
        </Box>
      </Box>
      <WordField word="UNREGISTER" prompt="To unregister this project, type 'UNREGISTER' below:" onMatchChange={setCanUnregister} />
    </Stack>
  );
}
