/*
 * Renders a search box whose text belongs to the caller: each keystroke goes out through
 * `onChange`, and the box shows only what comes back in `text`. The clear button takes the same
 * path with an empty string.
 */
import Close from "@mui/icons-material/Close";
import Search from "@mui/icons-material/Search";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useRef } from "react";
import { ignoreEnter } from "~/ui/form/ignoreEnter";

export type SearchFieldProps = Pick<TextFieldProps, "id" | "name" | "placeholder" | "variant" | "fullWidth" | "sx"> & {
  /** Attributes of the input element. */
  inputProps?: Record<string, unknown>;
};

type Props = SearchFieldProps & { text: string; onChange(text: string): void };

/**
 * The field's own settings come after `...field` and win over it, while `inputProps` is spread
 * last and can replace the role, the label or the Enter handler.
 */
export function SearchField({ text, onChange, inputProps, placeholder = "Search", ...field }: Props) {
  const input = useRef<HTMLInputElement>(null);

  // The button vanishes once `text` is empty, so focus is moved to the input rather than lost with
  // it.
  function clear() {
    onChange("");
    input.current?.focus();
  }

  return (
    <TextField
      {...field}
      inputRef={input}
      autoComplete="off"
      placeholder={placeholder}
      value={text}
      onChange={(event) => onChange(event.target.value)}
      slotProps={{
        htmlInput: { role: "searchbox", "aria-label": placeholder, onKeyDown: ignoreEnter, ...inputProps },
        input: {
          startAdornment: (
            <InputAdornment position="start">
              <Search fontSize="small" />
            </InputAdornment>
          ),
          endAdornment: text && (
            <IconButton size="small" edge="end" aria-label="Clear" onClick={clear}>
              <Close fontSize="small" />
            </IconButton>
          ),
        },
      }}
    />
  );
}
