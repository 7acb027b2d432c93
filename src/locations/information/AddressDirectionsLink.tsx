/*
 * Shows an address as a link to directions, or as plain text when no coordinates are known.
 */
import Box from "@mui/material/Box";
import type { Address, Geometry } from "~/services/slices/Location";
import { directionsAddress } from "~/ui/map/directionsAddress";
import { TextLink } from "~/ui/text/TextLink";
import { formatAddress } from "../formatAddress";

type Props = { address: Partial<Address> & { geometry?: Geometry }; postalCodeOnly?: boolean };

export function AddressDirectionsLink({ address, postalCodeOnly }: Props) {
  const text = formatAddress(address, true);
  // One non-zero coordinate is enough for the link; the text stays plain when both are missing or
  // 0.
  if (!address.geometry?.lat && !address.geometry?.lng) return postalCodeOnly ? `${text}(approx)` : text;

  // The last two parts go on a second line: "1 Main St, Springfield, IL, US" breaks after
  // Springfield. Two parts or fewer stay on one line.
  const parts = text.split(",");
  return (
    <>
      <TextLink href={directionsAddress(text)} target="_blank" rel="noreferrer">
        {parts.length > 2 ? (
          <>
            {parts.slice(0, -2).join(",")}
            <br />
            {parts.slice(-2).join(",")}
          </>
        ) : (
          text
        )}
      </TextLink>
      {postalCodeOnly && (
        <>
          <br />
          <Box component="span" sx={{ color: "text.secondary" }}>
            (approx)
          </Box>
        </>
      )}
    </>
  );
}
