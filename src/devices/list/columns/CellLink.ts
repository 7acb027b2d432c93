import { styled } from "@mui/material/styles";
import { Link } from "react-router";

/** A link of one line in a cell or a card. */
export const CellLink = styled(Link)({
  minWidth: 0,
  overflow: "hidden",
  whiteSpace: "nowrap",
  textOverflow: "ellipsis",
  color: "inherit",
  fontWeight: "inherit",
  textDecoration: "none",
  "&:hover": { textDecoration: "underline" },
});
