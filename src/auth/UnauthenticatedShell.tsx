import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { useEffect, useState } from "react";
import { apiClient } from "~/services/apiClient";
import { failureText } from "~/services/failure";
import { reloadPage } from "~/services/page";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";

export function UnauthenticatedShell() {
  const [error, setError] = useState(() => localStorage.getItem(LocalStorageKey.unauthorizedResponse));
  useEffect(() => localStorage.removeItem(LocalStorageKey.unauthorizedResponse), []);

  async function logIn(form: FormData) {
    try {
      const { data } = await apiClient.post("/v1/users/login", Object.fromEntries(form));
      localStorage.setItem(LocalStorageKey.accessToken, data.accessToken);
      reloadPage();
    } catch (failure) {
      setError(failureText(failure));
    }
  }

  return (
    <Stack component="form" action={logIn} spacing={3} sx={{ maxWidth: 360, m: "15vh auto", p: 3 }}>
      {error && <Alert severity="error">{error}</Alert>}
      <TextField name="username" label="Email" />
      <TextField name="password" label="Password" type="password" />
      <Button type="submit">Log In</Button>
    </Stack>
  );
}
