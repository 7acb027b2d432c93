import MuiCheckbox, { type CheckboxProps } from "@mui/material/Checkbox";
import { styled } from "@mui/material/styles";

// One element serves all three states and holds both marks, so that a mark can fade out as well as in.
const Square = styled("span", { name: "Checkbox", slot: "square" })(({ theme }) => ({
  position: "relative",
  width: "1rem",
  height: "1rem",
  margin: 2,
  border: "2px solid",
  borderRadius: 2,
  transition: "background-color 0.3s, border-color 0.3s",
  "&[data-mark]": { backgroundColor: "currentColor" },
  "&::before, &::after": {
    content: '""',
    position: "absolute",
    top: "50%",
    left: "50%",
    width: "0.625rem",
    // White would vanish on the dark theme's pale primary colour.
    color: theme.palette.primary.contrastText,
    borderBottom: "2px solid",
    opacity: 0,
    transition: "opacity 0.3s",
  },
  "&::before": { transform: "translate(-50%, -50%)" },
  "&::after": { height: "0.375rem", borderLeft: "2px solid", boxSizing: "border-box", transform: "translate(-50%, -70%) rotate(-45deg)" },
  "&[data-mark=dash]::before, &[data-mark=check]::after": { opacity: 1 },
}));

const marks = {
  icon: <Square data-testid="uncheckedIcon" />,
  checkedIcon: <Square data-testid="checkedIcon" data-mark="check" />,
  indeterminateIcon: <Square data-mark="dash" />,
};

export function Checkbox(props: CheckboxProps) {
  return <MuiCheckbox {...marks} {...props} />;
}
