import Box from "@mui/material/Box";
import { PageLoadingIndicator } from "./PageLoadingIndicator";

type Props = { minHeight?: number | Record<string, number> };

/** Stands in for a list that is being read, and keeps about the room that it will take: what stands below must not jump away. */
export function ListWait({ minHeight = 320 }: Props) {
  return (
    <Box sx={{ minHeight }}>
      <PageLoadingIndicator />
    </Box>
  );
}
