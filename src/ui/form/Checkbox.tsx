import CheckIcon from "@mui/icons-material/Check";
import RemoveIcon from "@mui/icons-material/Remove";
import MuiCheckbox, { type CheckboxProps } from "@mui/material/Checkbox";
import { keyframes, styled } from "@mui/material/styles";

const fadeIn = keyframes({ from: { opacity: 0 } });

const Square = styled("span", { name: "Checkbox", slot: "square" })({
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  width: "1rem",
  height: "1rem",
  margin: 2,
  border: "2px solid",
  borderRadius: 2,
  transition: "background-color 0.3s, border-color 0.3s",
  "&:has(svg)": { backgroundColor: "currentColor" },
});

const Mark = styled(CheckIcon, { name: "Checkbox", slot: "mark" })(({ theme }) => ({
  fontSize: "0.875rem",
  // White would vanish on the dark theme's pale primary colour.
  color: theme.palette.primary.contrastText,
  animation: `${fadeIn} 0.3s`,
}));

const marks = {
  icon: <Square data-testid="uncheckedIcon" />,
  checkedIcon: (
    <Square data-testid="checkedIcon">
      <Mark />
    </Square>
  ),
  indeterminateIcon: (
    <Square>
      <Mark as={RemoveIcon} />
    </Square>
  ),
};

export function Checkbox(props: CheckboxProps) {
  return <MuiCheckbox {...marks} {...props} />;
}
