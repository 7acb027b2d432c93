import type { Theme } from "@mui/material/styles";
import TextField from "@mui/material/TextField";

// It can't be changed, but it is all that tells whose access is at stake.
const readable = (theme: Theme) => ({ my: 2, "& input.Mui-disabled": { WebkitTextFillColor: theme.palette.text.secondary } });

export function AccountEmail({ email = "" }: { email?: string }) {
  return <TextField disabled label="Email Address" value={email} sx={readable} />;
}
