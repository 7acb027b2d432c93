/*
 * Shows a title over a fixed sentence, and hands the same title to the document title hook. The
 * heading is an `h1` drawn as an `h2`.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useDocumentTitle } from "../page/useDocumentTitle";

export function NotBuiltYet({ title }: { title: string }) {
  useDocumentTitle(title);
  return (
    <Box sx={{ p: { xs: 3, sm: 4 } }}>
      <Typography variant="h2" component="h1" gutterBottom>
        {title}
      </Typography>
      <Typography color="textSecondary">This area is not available yet.</Typography>
    </Box>
  );
}
