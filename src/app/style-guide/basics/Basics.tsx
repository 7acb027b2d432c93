import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Columns, Section } from "../Section";
import { ButtonSamples } from "./ButtonSamples";
import { ChoiceSamples } from "./ChoiceSamples";
import { PaletteSamples } from "./PaletteSamples";
import { TextInputSamples } from "./TextInputSamples";

const headings = ["h1", "h2", "h3", "h4", "h5", "h6"] as const;
const textStyles = ["subtitle1", "subtitle2", "body1", "body2", "button", "caption", "overline"] as const;

/** The plain controls, as the theme draws them. */
export function Basics() {
  return (
    <Columns
      left={
        <>
          <ButtonSamples />
          <ChoiceSamples />
        </>
      }
      right={<TextInputSamples />}
    >
      <Section title="Typography">
        <Stack data-testid="typography-container" spacing={1}>
          {headings.map((variant) => (
            <Typography key={variant} variant={variant} component="p">
              {variant}. Heading
            </Typography>
          ))}
          {textStyles.map((variant) => (
            <Typography key={variant} variant={variant} component="p">
              {variant}
            </Typography>
          ))}
        </Stack>
      </Section>
      <PaletteSamples />
    </Columns>
  );
}
