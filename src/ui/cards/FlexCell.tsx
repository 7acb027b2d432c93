import Card from "@mui/material/Card";
import { styled } from "@mui/material/styles";

/** A card that shares a wrapping flex row equally with its siblings, and has the row to itself on narrow screens. */
export const FlexCell = styled(Card)(({ theme }) => ({ flex: "1 1 0", [theme.breakpoints.down("md")]: { flexBasis: "100%" } }));
