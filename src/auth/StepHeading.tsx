import Typography from "@mui/material/Typography";

export function StepHeading({ children }: { children: string }) {
  return (
    <Typography variant="h4" component="h1" sx={{ textAlign: "center", textWrap: "balance" }}>
      {children}
    </Typography>
  );
}
