import CheckIcon from "@mui/icons-material/Check";
import Autocomplete from "@mui/material/Autocomplete";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Paper, { type PaperProps } from "@mui/material/Paper";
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
  const { predictions, isLookingUp, problem } = search;
  const mark = isLookingUp ? (
    <CircularProgress size={20} aria-label="Looking up the address" />
  ) : (
    isVerified && <CheckIcon color="success" titleAccess="Verified" />
  );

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
      onInputChange={(_, typed, reason) => reason === "input" && onType(typed)}
      onChange={(_, option) => option && typeof option !== "string" && onChoose(option)}
      // Enter belongs to the suggestions: submitting from here would save an address that has not been chosen yet.
      onKeyDown={(event) => event.key === "Enter" && event.preventDefault()}
      clearIcon={null}
      slots={{ paper: Suggestions }}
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
