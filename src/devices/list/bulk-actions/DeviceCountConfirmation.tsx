/*
 * Asks the user to type a count as confirmation and marks a wrong entry. The caller holds the
 * entry and must do its own comparison before acting, because this field only reports what was
 * typed.
 */
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { capitalize } from "~/services/format/capitalize";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";

type Props = {
  id?: string;
  counted?: string;
  total: number;
  entry: string;
  onChange(entry: string): void;
  disabled?: boolean;
  isFocused?: boolean;
};

/** The entry counts only as the very text of the total: "03" is not 3. */
export function DeviceCountConfirmation({ id, counted = "device", total, entry, onChange, disabled, isFocused = false }: Props) {
  // The field's accessible name is just "Confirm", so the prompt with the number is attached as
  // its description.
  const promptId = useId();
  // An empty field is not an error yet. With a total of 12, the first "1" is already marked until
  // the "2" follows. The helper text is otherwise a blank, which keeps the layout from jumping.
  const isWrong = entry !== "" && entry !== String(total);
  return (
    <div>
      <Typography id={promptId} sx={{ mb: 1, userSelect: "none" }}>
        Type the number '{total}' to confirm
      </Typography>
      <TextField
        id={id}
        inputRef={useAutoFocus<HTMLInputElement>(isFocused)}
        placeholder={`${capitalize(counted)} count`}
        autoComplete="off"
        value={entry}
        disabled={disabled}
        error={isWrong}
        helperText={isWrong ? `Please enter correct ${counted} count` : " "}
        sx={{ width: 200 }}
        slotProps={{
          htmlInput: { inputMode: "numeric", "aria-label": "Confirm", "aria-describedby": promptId },
          formHelperText: { sx: { mx: 0, whiteSpace: "nowrap" } },
        }}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  );
}
