/*
 * Renders one editable row of the host list: name, address and protocol fields, a test button and
 * a delete button. What the user types lives in the surrounding react-hook-form form, under names
 * prefixed with the row's key, while `row` brings the address and test result the parent holds.
 * Comparing the two decides whether a result still belongs to the text in the fields. Tests,
 * deletions and address edits are passed up through callbacks.
 */
import Box from "@mui/material/Box";
import Button, { type ButtonProps } from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { FontIcon } from "~/ui/icons/FontIcon";
import { hostOf } from "~/ui/validators/hostRules";
import { isHostOrIpv4 } from "~/ui/validators/validators";
import type { HostRowState } from "./useHostRows";
import type { HostFields } from "./watchList";

type Props = {
  row: HostRowState;
  /**
   * Disables the test button whichever row is being tested, whereas deletion is blocked by this
   * row's own "TESTING" status.
   */
  isTesting: boolean;
  onTest(fields: HostFields): void;
  onDelete(): void;
  onHostChange(host: string): void;
};

const protocols = ["TCP", "UDP"].map((value) => ({ value, label: value }));

const layout = {
  display: "grid",
  gridTemplateColumns: { xs: "1fr", md: "2fr 3fr 1fr 200px" },
  alignItems: "start",
  columnGap: 3,
  rowGap: 4,
};

/**
 * Returns the props that are spread last onto the test button, so they set its text, colour and
 * icon. A status of "OK" with a time of 38 reads "38MS"; an undefined status falls through to
 * "Test Host".
 */
function testButtonLook({ testStatus, responseTimeInMs }: HostRowState): ButtonProps {
  const failed: ButtonProps = { color: "error", endIcon: <FontIcon variant="popup-alert" /> };
  switch (testStatus) {
    case "TESTING":
      return { children: "Testing", endIcon: <CircularProgress size={14} color="inherit" aria-hidden /> };
    case "OK":
      return { children: `${responseTimeInMs}MS`, color: "success", endIcon: <FontIcon variant="check-round" /> };
    case "TIMEOUT":
      return { children: "Timeout", ...failed };
    case "ERROR":
      return { children: "Error", ...failed };
    default:
      return { children: "Test Host" };
  }
}

export function HostRow({ row, isTesting, onTest, onDelete, onHostChange }: Props) {
  const { key } = row;
  // State keeps its first value, so this remains the address the row was mounted with even when
  // `row.host` changes later. `isHost` exempts just this text from its ban on spaces and slashes.
  const [loadedHost] = useState(row.host);
  const { getValues, trigger } = useFormContext<Record<string, HostFields>>();
  // Form values win over the row's, which fill in until the fields have registered.
  const { host, protocol }: HostFields = { ...row, ...useWatch({ name: key }) };
  // A result is shown for exactly the address and protocol it was obtained with; after an edit the
  // button goes back to "Test Host". An empty host never counts as tested.
  const isTestedAddress = Boolean(host) && host === row.host && protocol === row.protocol;

  /** The unit resets outlets when it can't reach the host, so a new one must be a host and nothing else. */
  const isHost = (text: string) => Boolean(text) && isHostOrIpv4(text) && (text === loadedHost || !/[\s/]/.test(text));

  // Validation is started so that the field shows its message, and `onTest` receives the current
  // form values without waiting for the outcome.
  function test() {
    trigger(`${key}.host`);
    onTest(getValues(key));
  }

  return (
    <Box role="group" aria-label={row.name || "New host"} sx={layout}>
      <FormField
        required
        name={`${key}.name`}
        label="Host Name"
        placeholder="Office router"
        defaultValue={row.name}
        slotProps={{ htmlInput: { maxLength: 23 } }}
      />
      <FormField
        required
        name={`${key}.host`}
        label="Website / IP Address"
        placeholder="www.example.com"
        defaultValue={row.host}
        transform={{ output: hostOf }}
        validation={{ validate: (text) => isHost(text) || "Please provide a valid website or IP address." }}
        onValueChange={onHostChange}
        slotProps={{ htmlInput: { maxLength: 255 } }}
      />
      <FormField required type="select" name={`${key}.protocol`} label="Protocol" defaultValue={row.protocol} options={protocols} />
      <Box sx={{ display: "flex", alignItems: "center", gap: 1 }}>
        <Button
          fullWidth
          variant="outlined"
          aria-live="polite"
          disabled={isTesting || !(isHost(host) || isHost(row.host))}
          onClick={test}
          {...testButtonLook(isTestedAddress || row.testStatus === "TESTING" ? row : { ...row, testStatus: undefined })}
        />
        <IconButton aria-label="Delete host" disabled={row.testStatus === "TESTING"} onClick={onDelete}>
          <FontIcon variant="trash" />
        </IconButton>
      </Box>
    </Box>
  );
}
