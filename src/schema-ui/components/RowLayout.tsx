/*
 * Lays the drawn children out in a grid container, keyed by their paths, under an optional
 * heading.
 */
import Grid from "@mui/material/Grid";
import Typography from "@mui/material/Typography";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

function RowLayout({ scope, children }: ZintraElementProps) {
  // `state` is null when the scope has no schema fields. The layout then goes without a heading
  // but still draws its children.
  const title = useData<{ title?: string }>(scope).state?.title;
  return (
    <>
      {title && (
        <Typography variant="h2" sx={{ mb: 2, color: "text.primary" }}>
          {title}
        </Typography>
      )}
      <Grid container sx={{ gap: 3 }}>
        {children?.map((child) => (
          <Grid key={child.props.path}>{child}</Grid>
        ))}
      </Grid>
    </>
  );
}

export default createZintraComponent({ name: "RowLayout", component: RowLayout });
