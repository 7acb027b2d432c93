import Box from "@mui/material/Box";
import List from "@mui/material/List";
import { useMutation } from "@tanstack/react-query";
import { useForm, useFormContext, useWatch } from "react-hook-form";
import { useLocation } from "react-router";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { Placeholder } from "~/ui/page/Placeholder";
import { dNumberRegex, macAddressRegex } from "~/ui/validators/patterns";
import { OpsToolPage } from "../OpsToolPage";
import { AS_MAC_ADDRESS, FieldRow, OpsSubmit } from "../opsFields";
import { DealerResultRow } from "./DealerResultRow";
import { DeviceResultRow } from "./DeviceResultRow";
import { findRecords, type Search } from "./findRecords";

const SEARCH_FIELDS = [
  { value: "accountNum", label: "D-Code" },
  { value: "companyName", label: "Company Name" },
  { value: "erpCode", label: "S-Code" },
  { value: "macAddress", label: "MAC Address" },
  { value: "contactName", label: "Owner Name" },
];

const asDCode = { output: (text: string) => text.replace(/\s/g, "").toUpperCase() };

function checkValue(value: string, { searchBy }: Partial<Search>) {
  if (searchBy === "accountNum") return dNumberRegex.test(value) || "Invalid D-Code";
  if (searchBy === "macAddress") return macAddressRegex.test(value) || "Invalid MAC address";
  return Boolean(value.trim()) || "This is a required field";
}

/** Finds a dealer or a device to act as its dealer; below "subscriptions", a dealer whose subscriptions to manage. */
export function DealerSearchPage() {
  const isForSubscriptions = useLocation().pathname.split("/").includes("subscriptions");
  return (
    <OpsToolPage
      isWide
      page={isForSubscriptions ? "manage-subscriptions" : "search-dealers"}
      title={isForSubscriptions ? "Manage Subscriptions" : "Search Dealers"}
    >
      <DealerSearch key={String(isForSubscriptions)} isForSubscriptions={isForSubscriptions} />
    </OpsToolPage>
  );
}

function DealerSearch({ isForSubscriptions }: { isForSubscriptions: boolean }) {
  // Judged on submit only: half a code is no mistake yet.
  const form = useForm<Search>({ reValidateMode: "onSubmit", defaultValues: { searchBy: "companyName", searchValue: "" } });
  const { mutateAsync, data, variables: lastSearch, isError } = useMutation({ mutationFn: findRecords });
  const { dealers = [], device } = data ?? {};
  const search = (values: Search) => mutateAsync(values).catch(() => {});

  function searchAgain() {
    const typed = form.getValues();
    return search(checkValue(typed.searchValue, typed) === true ? typed : (lastSearch ?? typed));
  }

  return (
    <>
      <FormV2 formContext={form} onSuccess={search}>
        <DealerSearchForm options={isForSubscriptions ? SEARCH_FIELDS.slice(0, 2) : SEARCH_FIELDS} />
      </FormV2>
      {dealers.length === 0 && !device?.macAddress ? (
        <Placeholder title="No Results" description={isError && "The search failed. Please try again."} />
      ) : (
        <List aria-label="Results">
          {dealers.map((dealer) => (
            <DealerResultRow key={dealer.accountNum} dealer={dealer} isForSubscriptions={isForSubscriptions} onDeleted={searchAgain} />
          ))}
          {device && <DeviceResultRow device={device} onDeleted={searchAgain} />}
        </List>
      )}
    </>
  );
}

function DealerSearchForm({ options }: { options: typeof SEARCH_FIELDS }) {
  const { control, setValue, clearErrors } = useFormContext<Search>();
  const searchBy = useWatch({ control, name: "searchBy" });

  function startOver() {
    setValue("searchValue", "");
    clearErrors();
  }

  return (
    <Box sx={{ maxWidth: "50rem", mx: "auto" }}>
      <FieldRow>
        <FormField
          name="searchBy"
          type="select"
          label="Search By"
          options={options}
          onValueChange={startOver}
          sx={{ maxWidth: { sm: 200 } }}
        />
        <FormField
          name="searchValue"
          label="Search Value"
          required
          validation={{ required: "This is a required field", validate: checkValue }}
          transform={searchBy === "accountNum" ? asDCode : searchBy === "macAddress" ? AS_MAC_ADDRESS : undefined}
          onValueChange={() => clearErrors()}
        />
        <OpsSubmit>Search</OpsSubmit>
      </FieldRow>
    </Box>
  );
}
