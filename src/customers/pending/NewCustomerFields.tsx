/*
 * Draws the fields for creating a customer, within a form that the parent provides. Changes to the
 * two names and to the display name go to separate handlers of useDisplayAs, which ties the three
 * together.
 */
import Stack from "@mui/material/Stack";
import { nameField } from "~/locations/form/nameField";
import { FormComplaints } from "~/ui/form/FormComplaints";
import { FormField } from "~/ui/form/FormField";
import { useDisplayAs } from "../form/useDisplayAs";

export function NewCustomerFields() {
  // These have to match the name of each field below, since the hook is told of the fields by name
  // alone.
  const { onNameChange, onDisplayAsChange } = useDisplayAs("firstName", "lastName", "displayAs");
  return (
    <Stack spacing={5} sx={{ mt: 4 }}>
      <Stack direction={{ xs: "column", md: "row" }} spacing={{ xs: 5, md: 3 }}>
        <FormField name="firstName" label="First Name" {...nameField()} onValueChange={onNameChange} />
        <FormField name="lastName" label="Last Name" {...nameField()} onValueChange={onNameChange} />
      </Stack>
      <FormField name="displayAs" label="Display As" {...nameField()} onValueChange={onDisplayAsChange} />
      <div>
        <FormField type="switch" id="location-notifications" name="hasNotificationsEnabled" label="Notify me" />
      </div>
      <FormComplaints />
    </Stack>
  );
}
