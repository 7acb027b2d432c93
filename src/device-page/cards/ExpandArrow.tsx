import ExpandMoreIcon from "@mui/icons-material/ExpandMore";

/** The sign in the title row of a card that folds; the row itself takes the press. */
export function ExpandArrow({ isExpanded }: { isExpanded: boolean }) {
  return <ExpandMoreIcon color="primary" sx={{ transform: `rotate(${isExpanded ? 180 : 0}deg)`, transition: "transform 0.3s ease" }} />;
}
