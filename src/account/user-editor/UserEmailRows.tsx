/*
 * Draws the rows of email addresses to invite, and shows in each what the service says of its
 * address. The rows are the form's usernames list, so adding or removing one changes the form
 * itself. Within a row, typing leads to a delayed report, the report sets the address to ask
 * about, and the query's result decides the icons and the company shown. The result is display
 * only: the field's own validation looks just at presence and format.
 */
import AddCircle from "@mui/icons-material/AddCircle";
import Business from "@mui/icons-material/Business";
import Check from "@mui/icons-material/Check";
import Close from "@mui/icons-material/Close";
import ErrorIcon from "@mui/icons-material/Error";
import Person from "@mui/icons-material/Person";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { Fragment, useState } from "react";
import { useFieldArray, useWatch } from "react-hook-form";
import { isRefusal } from "~/services/failure";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { FormTextField } from "~/ui/form/FormTextField";
import { ignoreEnter } from "~/ui/form/ignoreEnter";
import { Explanation } from "~/ui/text/Explanation";
import { useGetUsersLookupV1Query } from "../users/users.slice";
import { UserFact } from "./UserFact";
import type { UserForm } from "./useUserChanges";

const LOOKUP_DELAY_MS = 500;

// The shared patterns refuse an apostrophe, which people do have in their addresses.
const EMAIL = /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/;

const validation = { required: "Required", pattern: { value: EMAIL, message: "Invalid email format" } };

export function UserEmailRows() {
  const { fields, append, remove } = useFieldArray<UserForm, "usernames">({ name: "usernames" });
  // The key is the id that useFieldArray gives, not the index, so after a removal the other rows
  // keep their own lookup state. A lone row gets no onRemove, so the list can't be emptied here.
  return (
    <Stack sx={{ gap: 3 }}>
      {fields.map(({ id }, index) => (
        <Fragment key={id}>
          <UserEmailRow index={index} onRemove={fields.length > 1 ? () => remove(index) : undefined} />
          <Divider />
        </Fragment>
      ))}
      <IconButton
        id="addUser__button"
        size="large"
        color="primary"
        aria-label="Add another user"
        sx={{ alignSelf: "center", my: -2 }}
        onClick={() => append({ value: "" })}
      >
        <AddCircle fontSize="inherit" />
      </IconButton>
    </Stack>
  );
}

/** What the service says of the typed address. An answer counts only while the row still holds the address that was asked for. */
function useEmailLookup(address: string) {
  const [asked, setAsked] = useState("");
  const waiting = useWaitingReport<string>(setAsked, LOOKUP_DELAY_MS);
  const skip = !asked || asked !== address;
  const { currentData, error } = useGetUsersLookupV1Query({ username: asked }, { skip });

  // Both values check skip themselves, so that an earlier answer or error can't appear beside a
  // different address.
  return {
    answer: skip ? undefined : currentData,
    isRefused: !skip && isRefusal(error),
    // An address that is not yet complete only cancels the waiting report. The asked address
    // stays, so typing back to it turns the query on again at once.
    onType(text: string) {
      if (EMAIL.test(text)) waiting.later(text);
      else waiting.cancel();
    },
  };
}

function UserEmailRow({ index, onRemove }: { index: number; onRemove?: () => void }) {
  const name = `usernames.${index}.value`;
  const { answer, isRefused, onType } = useEmailLookup(useWatch({ name }));
  // An answer that doesn't offer the address for invitation is not a refusal: the row then shows
  // neither mark and its icon stays neutral. Should both hold, the refusal wins below.
  const isAvailable = Boolean(answer?.availableToInvite);

  // Material UI hides icons without a title from screen readers. Setting aria-hidden to false
  // lifts that, as the verdict has no other text in the field.
  const verdict = (isAvailable || isRefused) && (
    <Explanation title={isRefused ? "Email unavailable" : "Email available"}>
      {isRefused ? <ErrorIcon color="error" aria-hidden={false} /> : <Check color="success" aria-hidden={false} />}
    </Explanation>
  );
  return (
    <Stack sx={{ gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "flex-start", gap: 2 }}>
        <Person color={isRefused ? "error" : isAvailable ? "success" : "action"} sx={{ mt: 1 }} />
        <FormTextField
          name={name}
          type="email"
          label="User Email"
          placeholder="Enter User Email"
          required
          autoFocus
          validation={validation}
          slotProps={{ input: { endAdornment: verdict } }}
          onValueChange={onType}
          onKeyDown={ignoreEnter}
        />
        <IconButton
          id={`clearUserEmail__icon-${index + 1}`}
          edge="end"
          color="error"
          aria-label={`Remove email ${index + 1}`}
          disabled={!onRemove}
          onClick={onRemove}
        >
          <Close />
        </IconButton>
      </Stack>
      {answer?.companyName && <UserFact Icon={Business} label="Company" value={answer.companyName} />}
    </Stack>
  );
}
