/*
 * Draws a radio button with a title and text as one card. The card is a label, so a click anywhere
 * on it reaches the radio button, whose click handler reports the choice. The key handler covers
 * the one case in which the browser makes no click.
 */
import Card from "@mui/material/Card";
import Radio from "@mui/material/Radio";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { KeyboardEvent, ReactNode } from "react";
import { sxList } from "~/ui/theme/sxList";

type Props = {
  /** The radio button's id. */
  id: string;
  testId?: string;
  value?: string;
  title: string;
  disabled?: boolean;
  /** Also called for the option that is chosen already. */
  onChoose: () => void;
  sx?: SxProps<Theme>;
  children: ReactNode;
};

/**
 * Border and cursor follow the input's own state through `:has`, so the card need not be told
 * whether it is chosen.
 */
const cardStyle = {
  display: "flex",
  alignItems: "flex-start",
  gap: 2,
  p: 2.5,
  "&:has(input:enabled)": { cursor: "pointer" },
  "&:has(input:checked)": { borderColor: "primary.main" },
};

/** One option of a `RadioGroup`. */
export function OptionCard({ id, testId, value, title, disabled, onChoose, sx, children }: Props) {
  // Browsers make no click of the space bar on a checked radio button.
  function chooseAgain({ key, currentTarget }: KeyboardEvent<HTMLInputElement>) {
    // The test for `checked` leaves an unchecked option to the browser's own click.
    if (key === " " && currentTarget.checked) onChoose();
  }

  // The label wraps the whole card, so the radio button is named by the title alone and the longer
  // text becomes its description. The caller's `sx` comes last and wins over `cardStyle`.
  return (
    <Card component="label" variant="outlined" id={`${id}-container`} data-testid={testId} sx={[cardStyle, ...sxList(sx)]}>
      <Radio
        id={id}
        value={value}
        disabled={disabled}
        slotProps={{
          input: { "aria-labelledby": `${id}-title`, "aria-describedby": `${id}-text`, onClick: onChoose, onKeyUp: chooseAgain },
        }}
        sx={{ p: 0 }}
      />
      <div>
        <Typography id={`${id}-title`} sx={{ fontWeight: 500 }}>
          {title}
        </Typography>
        <Typography id={`${id}-text`} component="div" variant="body2" color="textSecondary">
          {children}
        </Typography>
      </div>
    </Card>
  );
}
