/*
 * Shows a select field named countryCode in a collapsible card, with options that toCountryOptions
 * builds from a list of countries.
 */
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { FormField } from "~/ui/form/FormField";

export type CountryOption = { id: string; label: string };

type Props = { countryCodeOptions?: CountryOption[]; countryCodeOptionsDisabled?: boolean };

/**
 * Name becomes the id, and also the label when FullName is missing or empty: { Name: "DE" } gives
 * "DE" for both.
 */
export const toCountryOptions = (countries: { FullName?: string; Name: string }[] = []): CountryOption[] =>
  countries.map(({ FullName, Name }) => ({ id: Name, label: FullName || Name }));

export function CountryCodeCard({ countryCodeOptions = [], countryCodeOptionsDisabled = false }: Props) {
  return (
    <CollapseCard title="Country Code">
      <FormField
        type="select"
        name="countryCode"
        label="Country Code"
        options={countryCodeOptions}
        disabled={countryCodeOptionsDisabled}
        fullWidth
        sx={{ maxWidth: 400 }}
      />
    </CollapseCard>
  );
}
