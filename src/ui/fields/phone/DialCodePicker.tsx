import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { type CountryCode, getCountries, getCountryCallingCode } from "libphonenumber-js/min";
import { useState } from "react";
import { colors } from "~/ui/theme/ThemeTokens";

const regionNames = new Intl.DisplayNames("en", { type: "region" });
const countryName = (country: CountryCode) => regionNames.of(country) ?? country;
const countries = getCountries().sort((a, b) => countryName(a).localeCompare(countryName(b)));

// Letters in place of flags: images would have to be loaded, and not every system has flag emoji.
const lettersStyle = { fontSize: 11, fontWeight: 500, opacity: 0.7 };

const listStyle = {
  maxHeight: 320,
  border: 1,
  borderColor: "divider",
  bgcolor: colors.gray.lightest,
  color: colors.font.dark,
  "& .MuiMenuItem-root": { gap: 1.5, "&:hover, &.Mui-focusVisible, &.Mui-selected": { bgcolor: colors.blue.lightest } },
};

interface Props {
  country: CountryCode;
  onChange: (country: CountryCode) => void;
  disabled?: boolean;
}

/** The country and dial code before a phone number, opening the list of countries. */
export function DialCodePicker({ country, onChange, disabled }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  const dialCode = `+${getCountryCallingCode(country)}`;

  function choose(chosen: CountryCode) {
    setAnchor(undefined);
    onChange(chosen);
  }

  return (
    <>
      <ButtonBase
        aria-label={`Country: ${countryName(country)} ${dialCode}`}
        aria-haspopup="menu"
        aria-expanded={Boolean(anchor)}
        disabled={disabled}
        onClick={(event) => setAnchor(event.currentTarget)}
        sx={{ flexShrink: 0, alignSelf: "stretch", width: 79, pl: 1, font: "inherit", fontSize: 14, color: colors.font.dark }}
      >
        <Box component="span" sx={{ ...lettersStyle, mr: 0.5 }}>
          {country}
        </Box>
        {dialCode}
        <ArrowDropDown sx={{ fontSize: 18 }} />
      </ButtonBase>
      {anchor && (
        <Menu
          open
          anchorEl={anchor}
          onClose={() => setAnchor(undefined)}
          // React would pass these on to the text field around the picker, which answers by taking the focus.
          onClick={(event) => event.stopPropagation()}
          // A blank is part of the name being typed ("United Kingdom"); it would choose the first match so far.
          onKeyUpCapture={(event) => event.key === " " && event.preventDefault()}
          slotProps={{ paper: { sx: listStyle }, list: { "aria-label": "Countries", dense: true } }}
        >
          {countries.map((entry) => (
            // The letters are drawn first but written last, so that typing a name finds its country.
            <MenuItem key={entry} selected={entry === country} onClick={() => choose(entry)}>
              {countryName(entry)} +{getCountryCallingCode(entry)}
              <Box component="span" aria-hidden sx={{ ...lettersStyle, order: -1, width: 20 }}>
                {entry}
              </Box>
            </MenuItem>
          ))}
        </Menu>
      )}
    </>
  );
}
