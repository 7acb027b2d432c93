import CheckIcon from "@mui/icons-material/Check";
import Autocomplete from "@mui/material/Autocomplete";
import Box from "@mui/material/Box";
import Paper, { type PaperProps } from "@mui/material/Paper";
import { TextField } from "~/ui/form/TextField";
import { PlacesAttribution } from "~/ui/places/PlacesAttribution";
import type { Place } from "~/ui/places/places";
import { type AddressEntryMode, placeTypesByMode } from "./addressEntry";
import { usePlaceSearch } from "./usePlaceSearch";

type Props = {
  mode: AddressEntryMode;
  text: string;
  isVerified: boolean;
  onType: (text: string) => void;
  onChoose: (place: Place) => void;
};

export function AddressFinderField({ mode, text, isVerified, onType, onChoose }: Props) {
  const { predictions, hasFailed, search, choose } = usePlaceSearch(placeTypesByMode[mode], onChoose);
  const isFinder = mode === "addressFinder";
  const hint = isFinder ? "Type and select the correct address" : undefined;
  const mark = isVerified && <CheckIcon color="success" titleAccess="Verified" />;

  return (
    <Autocomplete
      id="searchAddress"
      freeSolo
      options={predictions}
      filterOptions={(all) => all}
      getOptionLabel={(option) => (typeof option === "string" ? option : option.description)}
      getOptionKey={(option) => (typeof option === "string" ? option : option.placeId)}
      value={null}
      inputValue={text}
      onInputChange={(_, typed, reason) => {
        if (reason !== "input") return;
        onType(typed);
        search(typed);
      }}
      onChange={(_, option) => option && typeof option !== "string" && choose(option)}
      // Enter belongs to the suggestions: submitting from here would save an address that has not been chosen yet.
      onKeyDown={(event) => event.key === "Enter" && event.preventDefault()}
      clearIcon={null}
      slots={{ paper: Suggestions }}
      renderInput={({ slotProps, ...params }) => (
        <TextField
          {...params}
          name="searchAddress"
          size="small"
          label={isFinder ? "Address Finder" : "City, State, or Zip/Postal Code"}
          error={hasFailed}
          helperText={hasFailed ? "The address search is not answering. Please try again." : hint}
          slotProps={{ ...slotProps, input: { ...slotProps.input, endAdornment: mark }, formHelperText: { sx: { mx: 0.5 } } }}
        />
      )}
      sx={{ "&& .MuiOutlinedInput-root": { pr: 2 } }}
    />
  );
}

function Suggestions({ children, ...props }: PaperProps) {
  return (
    <Paper {...props} elevation={8} sx={{ bgcolor: "surface.menu", "&:not(:has([role=option]))": { display: "none" } }}>
      {children}
      <Box sx={{ px: 2, pb: 1 }}>
        <PlacesAttribution />
      </Box>
    </Paper>
  );
}
