/*
 * A text field that offers address suggestions while the user types. It holds no state: the text
 * comes from the parent, the suggestions from `search`, and typing and choosing are reported back
 * through `onType` and `onChoose`.
 */
import CheckIcon from "@mui/icons-material/Check";
import Autocomplete from "@mui/material/Autocomplete";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Paper, { type PaperProps } from "@mui/material/Paper";
import type { KeyboardEvent } from "react";
import { TextField } from "~/ui/form/TextField";
import { PlacesAttribution } from "~/ui/places/PlacesAttribution";
import type { Prediction } from "~/ui/places/places";
import type { usePlaceSearch } from "./usePlaceSearch";

type Props = {
  label: string;
  hint?: string;
  text: string;
  isVerified: boolean;
  search: ReturnType<typeof usePlaceSearch>;
  onType: (text: string) => void;
  onChoose: (prediction: Prediction) => void;
};

export function AddressFinderField({ label, hint, text, isVerified, search, onType, onChoose }: Props) {
  const { predictions, isSuggesting, isLookingUp, problem } = search;
  // A running look-up hides the tick, even if the address still counts as verified.
  const mark = isLookingUp ? (
    <CircularProgress size={20} aria-label="Looking up the address" />
  ) : (
    isVerified && <CheckIcon color="success" titleAccess="Verified" />
  );

  /** Enter belongs to the suggestions: submitting from here would save an address that has not been chosen yet. */
  function handleKey(event: KeyboardEvent & { defaultMuiPrevented?: boolean }) {
    if (event.key !== "Enter") return;
    // Stops the browser from submitting the form. The flag set below makes Autocomplete skip its
    // own handling, so while new suggestions are on their way Enter chooses nothing.
    event.preventDefault();
    // It takes none of an earlier text.
    event.defaultMuiPrevented = isSuggesting;
  }

  // `value` stays null so that the parent's text alone fills the field. Choosing an option also
  // raises `onInputChange`, but with another reason than "input", so it is not mistaken for
  // typing. The filter passes everything, because the default one would drop predictions that do
  // not contain the typed text literally.
  return (
    <Autocomplete
      id="searchAddress"
      autoHighlight
      clearOnBlur={false}
      selectOnFocus={false}
      handleHomeEndKeys={false}
      forcePopupIcon={false}
      options={predictions}
      filterOptions={(all) => all}
      getOptionLabel={({ description }) => description}
      getOptionKey={({ placeId }) => placeId}
      value={null as Prediction | null}
      inputValue={text}
      onInputChange={(_, typed, reason) => reason === "input" && onType(typed)}
      onChange={(_, option) => option && onChoose(option)}
      onKeyDown={handleKey}
      clearIcon={null}
      slots={{ paper: Suggestions }}
      slotProps={{ paper: { hidden: predictions.length === 0 } }}
      renderInput={({ slotProps, ...params }) => (
        <TextField
          {...params}
          name="searchAddress"
          size="small"
          label={label}
          error={Boolean(problem)}
          helperText={problem ?? hint}
          slotProps={{ ...slotProps, input: { ...slotProps.input, endAdornment: mark }, formHelperText: { sx: { mx: 0.5 } } }}
        />
      )}
      sx={{ "&& .MuiOutlinedInput-root": { pr: 2 } }}
    />
  );
}

/**
 * Kept outside the field, since a component created during a render would be a new type each time
 * and be mounted again. The paper is hidden without predictions, or the attribution would stand
 * there alone.
 */
function Suggestions({ children, ...props }: PaperProps) {
  return (
    <Paper {...props} elevation={8} sx={{ bgcolor: "surface.menu" }}>
      {children}
      <Box sx={{ px: 2, pb: 1 }}>
        <PlacesAttribution />
      </Box>
    </Paper>
  );
}
