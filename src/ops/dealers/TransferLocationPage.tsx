import Box from "@mui/material/Box";
import ListItemButton from "@mui/material/ListItemButton";
import { Link } from "react-router";
import { failureText } from "~/services/failure";
import { type LocationIds, locationAddress } from "~/services/session/addresses";
import { useGetLocationsV2Query } from "~/services/slices/locations.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { dNumberRegex } from "~/ui/validators/patterns";
import { OpsToolPage } from "../OpsToolPage";
import { AS_D_CODE, FieldRow, OpsCodeField, OpsSubmit } from "../opsFields";
import { findRecords } from "../search/findRecords";
import { useTransferLocationMutation } from "./dealers.slice";

type Transfer = { locationId: string; dealerId: string };

/** Of a dealer the console shows the D-Code only. One that nobody has goes on as it is, for the service to say so. */
async function findDealerId(typed: string) {
  const accountNum = AS_D_CODE.output(typed);
  if (!dNumberRegex.test(accountNum)) return typed;
  const { dealers } = await findRecords({ searchBy: "accountNum", searchValue: accountNum });
  return dealers.find((dealer) => dealer.accountNum === accountNum && !dealer.deleted)?.companyId ?? typed;
}

export function TransferLocationPage() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [transferLocation, { data, originalArgs, isSuccess }] = useTransferLocationMutation();

  async function transfer({ locationId, dealerId }: Transfer) {
    try {
      await transferLocation({ locationId, dealerId: await findDealerId(dealerId) }).unwrap();
      enqueueSuccessSnackbar("You have successfully transfer location");
    } catch (failure) {
      enqueueErrorSnackbar(failureText(failure, "Unable to transfer location, please try again.", ["internalError"]));
    }
  }

  return (
    <OpsToolPage page="transfer-location" title="Transfer Location" isWide>
      <Box sx={{ mx: "auto", maxWidth: { lg: "50%" } }}>
        <TransferLocationForm onSubmit={transfer} />
        {isSuccess && data.customerId && originalArgs && (
          <TransferredLocationCard customerId={data.customerId} locationId={originalArgs.locationId} />
        )}
      </Box>
    </OpsToolPage>
  );
}

function TransferLocationForm({ onSubmit }: { onSubmit: (values: Transfer) => unknown }) {
  return (
    <FormV2 defaultValues={{ locationId: "", dealerId: "" }} onSuccess={onSubmit}>
      <FieldRow from="lg">
        <OpsCodeField name="locationId" label="Location ID" />
        <OpsCodeField name="dealerId" label="Dearler ID" helperText="The dealer's ID or D-Code" />
        <OpsSubmit>Transfer</OpsSubmit>
      </FieldRow>
    </FormV2>
  );
}

function TransferredLocationCard(ids: LocationIds) {
  const { currentData, isError, refetch } = useGetLocationsV2Query(ids);
  const location = currentData?.items.find(({ locationId }) => locationId === ids.locationId);
  if (!location) return isError && <ReadFailure text="The transferred location could not be loaded." onReload={refetch} />;
  return (
    <ListItemButton component={Link} to={locationAddress(location, "dashboard")} divider sx={{ mt: 2, gap: 4, flexWrap: "wrap" }}>
      <LabeledValue title="Customer Name" value={location.customerName} />
      <LabeledValue title="Location Name" value={location.name} />
      <LabeledValue title="Address" value={location.addressV2?.address1} />
    </ListItemButton>
  );
}
