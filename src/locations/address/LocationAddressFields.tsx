import AddIcon from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { getValidationMessage } from "~/ui/validators/getValidationMessage";
import { AddressFinderField } from "./AddressFinderField";
import { type AddressValues, isVerified, type StoredAddress } from "./addressEntry";
import { useAddressEntry } from "./useAddressEntry";

/** The address of the surrounding form: found as a whole, or by its region with the street typed by hand. */
export function LocationAddressFields({ address }: { address: StoredAddress }) {
  const { mode, typeSearchText, choosePlace, switchMode } = useAddressEntry(address);
  const [searchAddress, lat, lng, country] = useWatch<AddressValues, ["searchAddress", "lat", "lng", "country"]>({
    name: ["searchAddress", "lat", "lng", "country"],
  });
  const isManual = mode === "enterManually";
  const isFound = isVerified({ searchAddress, lat, lng });

  return (
    <Stack spacing={4}>
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ alignItems: "flex-start", columnGap: 2, rowGap: 1 }}>
        <Box sx={{ width: { xs: "100%", sm: isManual ? "60%" : "65%" } }}>
          <AddressFinderField
            key={mode}
            mode={mode}
            text={searchAddress}
            isVerified={isFound}
            onType={typeSearchText}
            onChoose={choosePlace}
          />
        </Box>
        <Button variant="text" onClick={switchMode} sx={{ minHeight: 40 }}>
          {isManual ? "USE ADDRESS FINDER" : "Enter manually"}
        </Button>
      </Stack>
      {isManual && isFound && <SearchResults facts={{ Latitude: lat, Longitude: lng, Country: country }} />}
      {isManual && <FormField id="location-info-address-1" name="address1" label="Address 1" required parseError={getValidationMessage} />}
      <SecondAddressLine />
    </Stack>
  );
}

function SearchResults({ facts }: { facts: Record<string, string | number> }) {
  return (
    <Card variant="outlined" sx={{ p: 3 }}>
      <Typography variant="subtitle2" component="h4">
        Search Results
      </Typography>
      <Stack component="dl" direction="row" sx={{ flexWrap: "wrap", columnGap: 6, rowGap: 2, mt: 1, mb: 0 }}>
        {Object.entries(facts).map(([label, value]) => (
          <div key={label}>
            <Typography component="dt" variant="caption" color="textSecondary">
              {label}
            </Typography>
            <Typography component="dd">{value}</Typography>
          </div>
        ))}
      </Stack>
    </Card>
  );
}

/** Once shown it stays, also when it is emptied. */
function SecondAddressLine() {
  const address2 = useWatch<AddressValues>({ name: "address2" });
  const [shownBecause, setShownBecause] = useState<"asked" | "filled">();
  if (address2 && !shownBecause) setShownBecause("filled");

  if (shownBecause)
    return <FormField id="location-info-address-2" name="address2" label="Address 2" autoFocus={shownBecause === "asked"} />;
  return (
    <Button variant="text" startIcon={<AddIcon />} onClick={() => setShownBecause("asked")} sx={{ alignSelf: "flex-start" }}>
      ADD APT., SUITE, UNIT, ETC.
    </Button>
  );
}
