import Card from "@mui/material/Card";
import Stack from "@mui/material/Stack";
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { type ReactNode, useEffect, useRef } from "react";
import { useLocation } from "react-router";

/** One section of a form. A link whose fragment is its id scrolls to it. */
export function FormCard({ id, title, children }: { id: string; title: string; children: ReactNode }) {
  const card = useRef<HTMLDivElement>(null);
  const visited = useLocation();

  useEffect(() => {
    if (visited.hash === `#${id}`) card.current?.scrollIntoView({ behavior: "smooth", block: "start" });
  }, [visited, id]);

  return (
    <Card
      ref={card}
      id={id}
      component="section"
      aria-labelledby={`${id}-title`}
      variant="outlined"
      sx={{ p: { xs: 3, sm: 4 }, pb: { xs: 5, sm: 5 }, scrollMarginTop: 12 }}
    >
      <Stack spacing={5} useFlexGap>
        <Typography id={`${id}-title`} variant="h5" component="h2">
          {title}
        </Typography>
        {children}
      </Stack>
    </Card>
  );
}

/** Fields side by side on a wide screen, one below the other on a narrow one. */
export const FieldRow = styled("div")(({ theme }) => ({
  display: "grid",
  gap: theme.spacing(5, 3),
  [theme.breakpoints.up("md")]: { gridAutoFlow: "column", gridAutoColumns: "minmax(0, 1fr)" },
}));

/** The width at which a form's lines stay readable. */
export const FORM_WIDTH = 960;
