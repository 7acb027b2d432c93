import Box from "@mui/material/Box";
import List from "@mui/material/List";
import { useState } from "react";
import { useForm, useFormContext, useWatch } from "react-hook-form";
import { useLocation } from "react-router";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { Placeholder } from "~/ui/page/Placeholder";
import { dNumberRegex, macAddressRegex } from "~/ui/validators/patterns";
import { OpsToolPage } from "../OpsToolPage";
import { AS_D_CODE, AS_MAC_ADDRESS, AS_S_CODE, FieldRow, OpsSubmit } from "../opsFields";
import { DealerResultRow } from "./DealerResultRow";
import { DeviceResultRow } from "./DeviceResultRow";
import { type FoundRecords, findRecords, type Search } from "./findRecords";

const SEARCH_FIELDS = [
  { value: "accountNum", label: "D-Code" },
  { value: "companyName", label: "Company Name" },
  { value: "erpCode", label: "S-Code" },
  { value: "macAddress", label: "MAC Address" },
  { value: "contactName", label: "Owner Name" },
];

const TRANSFORMS: { [field in Search["searchBy"]]?: typeof AS_D_CODE } = {
  accountNum: AS_D_CODE,
  erpCode: AS_S_CODE,
  macAddress: AS_MAC_ADDRESS,
};

/** What the last search has brought, if it hasn't failed. */
type Result = { search: Search; found?: FoundRecords };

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
  const typed = useWatch({ control: form.control });
  const [result, setResult] = useState<Result>();
  const [isSearching, setIsSearching] = useState(false);
  const { search, found } = result ?? {};

  async function read(wanted: Search) {
    const records = await findRecords(wanted).catch(() => undefined);
    setResult({ search: wanted, found: records });
    return records;
  }

  async function startSearch(wanted: Search) {
    setResult(undefined);
    setIsSearching(true);
    await read(wanted);
    setIsSearching(false);
  }

  // The rows stay meanwhile: one of them is still telling how its deletion went.
  const searchAgain = async () => (search ? read(search) : undefined);

  // Somebody has begun to type the next caller's code, and would take what the rows offer for that.
  const isOutdated = typed.searchBy !== search?.searchBy || typed.searchValue !== search?.searchValue;

  return (
    <>
      <FormV2 formContext={form} onSuccess={startSearch}>
        <DealerSearchForm options={isForSubscriptions ? SEARCH_FIELDS.slice(0, 2) : SEARCH_FIELDS} />
      </FormV2>
      {found && found.dealers.length + found.devices.length > 0 ? (
        <List aria-label="Results" inert={isOutdated} sx={{ "&[inert]": { opacity: 0.5 } }}>
          {found.dealers.map((dealer) => (
            <DealerResultRow key={dealer.accountNum} dealer={dealer} isForSubscriptions={isForSubscriptions} onChanged={searchAgain} />
          ))}
          {found.devices.map((device) => (
            <DeviceResultRow key={device._id} device={device} onChanged={searchAgain} />
          ))}
        </List>
      ) : (
        !isSearching && <Placeholder title="No Results" description={result && !found && "The search failed. Please try again."} />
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
          transform={TRANSFORMS[searchBy]}
          onValueChange={() => clearErrors()}
        />
        <OpsSubmit>Search</OpsSubmit>
      </FieldRow>
    </Box>
  );
}
