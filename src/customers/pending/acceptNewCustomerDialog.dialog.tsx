/*
 * Asks whether a pending customer belongs to an existing customer or becomes a new one, and
 * submits the choice. useAcceptNewCustomerDialog keeps the mode, provides the customers to choose
 * from and takes the submitted values, while the form here holds what has been entered. A single
 * form serves both modes, so a switch replaces its values together with the visible fields.
 */
import PeopleOutlined from "@mui/icons-material/PeopleOutlined";
import PersonAddOutlined from "@mui/icons-material/PersonAddOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useForm } from "react-hook-form";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { existingCustomerValues, newCustomerValues } from "./acceptance";
import { ExistingCustomerField } from "./ExistingCustomerField";
import { NewCustomerFields } from "./NewCustomerFields";
import { type AcceptDialogProps, useAcceptNewCustomerDialog } from "./useAcceptNewCustomerDialog";

type Props = AcceptDialogProps & { isLoadingFromRefetchCustomers?: boolean };

/**
 * The key mounts a fresh form for each request, so that neither the values nor the mode carry over
 * from the one before.
 */
export default function AcceptNewCustomerDialog(props: Props) {
  return <AcceptForm key={props.selectedCustomer.externalId} {...props} />;
}

function AcceptForm({ isLoadingFromRefetchCustomers = false, ...props }: Props) {
  const { selectedCustomer, closeDialog } = props;
  const dialog = useAcceptNewCustomerDialog(props);
  const { isMobile, isSelectedExistingCustomer: isExisting } = dialog;
  // The parent's reload of the customers counts as saving, so Cancel stays disabled and the submit
  // button keeps its loading state until that is over too.
  const isSaving = dialog.isSaving || isLoadingFromRefetchCustomers;
  const form = useForm({ mode: "onChange", defaultValues: existingCustomerValues });

  // This exit comes after the hooks, which have to run in the same order on each render.
  if (dialog.isLoading) return <CircularProgress aria-label="Loading" sx={{ mx: "auto", my: 10 }} />;

  // isExisting is still the mode being left, so the values look crossed: leaving the existing
  // choice loads the new customer's values, filled from the request. Anything entered in the mode
  // being left is discarded.
  function switchMode() {
    form.reset(isExisting ? newCustomerValues(selectedCustomer) : existingCustomerValues);
    dialog.setIsSelectedExistingCustomer(!isExisting);
  }

  // One element for two places: beside the title on a phone, otherwise beside the field or
  // heading. Its label names the mode it leads to. MUI gives its buttons the type "button", so a
  // click does not submit the form around it.
  const modeSwitch = (
    <Button
      variant="text"
      size="small"
      startIcon={isExisting ? <PersonAddOutlined /> : <PeopleOutlined />}
      sx={{ flexShrink: 0, minHeight: 40 }}
      onClick={switchMode}
    >
      {isExisting ? "Create New Customer" : "Select Existing Customer"}
    </Button>
  );

  // With display set to contents the form has no box of its own, so the title, content and actions
  // take part directly in the dialog's layout. A failed read of the customers is reported only in
  // the existing mode; creating a new one needs no list, so the user can switch and go on.
  return (
    <FormV2 formContext={form} onSuccess={dialog.onConfirm} style={{ display: "contents" }}>
      <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "baseline", justifyContent: "space-between" }}>
        <DialogTitle sx={{ pb: 2 }}>Accept New Customer?</DialogTitle>
        {isMobile && <Box sx={{ ml: "auto", px: 3 }}>{modeSwitch}</Box>}
      </Box>
      <DialogContent sx={{ pt: 2 }}>
        <Stack direction="row" sx={{ alignItems: "flex-start", justifyContent: "space-between", gap: 2 }}>
          {isExisting ? (
            <ExistingCustomerField customers={dialog.existingCustomers} />
          ) : (
            <Typography variant="h6" component="h3" sx={{ alignSelf: "center" }}>
              Create New Customer
            </Typography>
          )}
          {!isMobile && modeSwitch}
        </Stack>
        {isExisting ? (
          <WaitOrFailure read={dialog.customersRead} text="The customers could not be loaded." wait={null} />
        ) : (
          <NewCustomerFields />
        )}
      </DialogContent>
      <DialogActions>
        <Button id={`new_customer_pending_cancel_${selectedCustomer.externalId}`} variant="text" disabled={isSaving} onClick={closeDialog}>
          Cancel
        </Button>
        <SubmitButton id={`new_customer_pending_accept_customer_${selectedCustomer.externalId}`} size="medium" isLoading={isSaving}>
          Accept Customer
        </SubmitButton>
      </DialogActions>
    </FormV2>
  );
}
