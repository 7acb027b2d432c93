/*
 * Shows one form for two tasks: adding a customer together with its first location, and editing an
 * existing customer's contact. The customer is read first, its values are laid over an empty
 * location's, and the result serves both as the form's content and as the `shown` values that a
 * save compares with. Saving sets `nextPage`, which turns the next render into a redirect. With an
 * id, nothing but a loading screen or a read failure appears until the customer is there.
 */
import PersonIcon from "@mui/icons-material/Person";
import PersonAddIcon from "@mui/icons-material/PersonAdd";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useForm } from "react-hook-form";
import { Navigate, useParams } from "react-router";
import { DeleteButton } from "~/locations/form/DeleteButton";
import { FORM_WIDTH } from "~/locations/form/FormCard";
import { emptyLocation } from "~/locations/form/LocationFormValues";
import { LocationInformationForm } from "~/locations/form/LocationInformationForm";
import { toLocationValues } from "~/locations/form/locationValues";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { PageTitle } from "~/ui/page/PageTitle";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { UserInfo } from "~/user-settings/UserInfo";
import { useDeleteDialog } from "../deletion/useDeleteDialog";
import { useFreshCustomer } from "../useCustomer";
import { CustomerInformationCard } from "./CustomerInformationCard";
import { CustomerNotificationSwitch } from "./CustomerNotificationSwitch";
import { blankPhoneParts, toCustomerValues } from "./customerValues";
import { type CustomerPageValues, useCustomerSave } from "./useCustomerSave";

/** Creates a customer with its first location, or edits the customer that the address names. */
export function CustomerFormPage() {
  const { customerId } = useParams();
  // The key gives each customer a new form. Without it, going from one customer to another would
  // keep the entered values, `isTouched` and even a `nextPage` that redirects at once.
  return <CustomerForm key={customerId} customerId={customerId} />;
}

function CustomerForm({ customerId }: { customerId?: string }) {
  const { data: customer, isLoading, refetch } = useFreshCustomer(customerId);
  useBreadcrumbName(customerId, customer?.name);
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteCustomer", { customerId: customerId ?? "" });

  // When editing, the location half stays empty and is never sent, since an update takes only the
  // contact fields.
  const values = { ...toLocationValues(emptyLocation), ...toCustomerValues(customer) };
  // The defaults are taken at the first render, often before the customer has arrived; the loaded
  // values reach the form through the `values` of `FormV2`.
  const form = useForm<CustomerPageValues>({ mode: "onChange", defaultValues: { ...values, ...blankPhoneParts } });
  const { save, nextPage } = useCustomerSave(customerId, values);

  const [isTouched, setIsTouched] = useState(false);
  // Only customer fields count. A location field such as `timezone` can change without the user
  // having entered anything about the customer.
  const hasCustomerChange = Object.keys(form.formState.dirtyFields).some((field) => field.startsWith("customer"));
  // Once set, this stays true: typing "Ada" and removing it again empties `dirtyFields` but not
  // this. Setting state while rendering is allowed here because the `isTouched` check stops it
  // after one repeat.
  if (hasCustomerChange && !isTouched) setIsTouched(true);

  // Comes before the other returns so that a saved form is left at once. `replace` keeps the form
  // out of the history, so Back does not reopen it.
  if (nextPage) return <Navigate replace to={nextPage} />;
  if (isLoading) return <LoadingScreen />;
  // Must follow the loading check, or every edit would begin with this message. Without an id a
  // missing customer is normal and the form is shown.
  if (customerId && !customer) return <ReadFailure text="The customer could not be loaded. It may have been deleted." onReload={refetch} />;
  // Deletion is offered for at most one location. `totalLocations` takes precedence over the
  // list's length, so a customer with a total of 3 and only one location listed gets no button.
  return (
    <Stack spacing={4} sx={{ maxWidth: FORM_WIDTH, mt: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
        <PageTitle
          title="Customer Information"
          IconComponent={customerId ? PersonIcon : PersonAddIcon}
          pro={customer?.licenseType === "pro"}
        />
        {customer && <CustomerNotificationSwitch customer={customer} />}
      </Stack>
      <FormV2 formContext={form} values={customer && values} onSuccess={save}>
        <Stack spacing={4} useFlexGap>
          <UserInfo hideUser hideEmail />
          <CustomerInformationCard />
          {customer && (customer.totalLocations ?? customer.locations.length) <= 1 && (
            <DeleteButton
              id="delete_customer"
              subject="customer"
              canDelete={customer.canDelete}
              onClick={openDeleteDialog}
              sx={{ alignSelf: "flex-start" }}
            >
              Delete Customer
            </DeleteButton>
          )}
          {!customerId && <LocationInformationForm location={emptyLocation} />}
        </Stack>
        <FormActions
          rightAligned
          closeButtonId="addEditCustomer__cancelBtn"
          confirmButtonId="addEditCustomer__saveBtn"
          confirmButtonDisabled
          isButtonEnabled={isTouched}
        />
      </FormV2>
      {deleteDialog}
    </Stack>
  );
}
