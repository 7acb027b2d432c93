import { useState } from "react";
import { ignoreEnter } from "../../form/ignoreEnter";
import { Input, type InputProps } from "./Input";

/** Unlike `Input` it reports real changes only: leaving the field must not send a list back to its first page. */
export function LegacySearchInput({ onChange, ...inputProps }: Omit<InputProps, "value" | "defaultValue">) {
  const [text, setText] = useState("");

  function changeText(next: string) {
    if (next === text) return;
    setText(next);
    onChange?.(next);
  }

  return <Input type="search" autoComplete="off" onKeyDown={ignoreEnter} {...inputProps} value={text} onChange={changeText} />;
}
