/*
 * Watches a password in the surrounding form and shows which requirements it meets. The hook runs
 * the current value through the shared list of tests, and the component turns the results into
 * icons and colours. An empty password is neutral: it gets dots and the normal text colour instead
 * of a list of failures.
 */
import Check from "@mui/icons-material/Check";
import Circle from "@mui/icons-material/Circle";
import Close from "@mui/icons-material/Close";
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useWatch } from "react-hook-form";
import { passwordRequirements } from "./passwordRequirements";

/**
 * Needs a form context, as `useWatch` gets no `control`. For "abc" only the lowercase entry has
 * `match` true.
 */
export function usePasswordRequirements(name = "password") {
  // A field that has no value yet counts as empty, so the tests are given a string.
  const password: string = useWatch({ name }) ?? "";
  return {
    password,
    requirements: passwordRequirements.map(({ label, value, test }) => ({ label, value, match: test(password) })),
    colorOf: (match: boolean) => (password ? (match ? "ink.success" : "ink.error") : "text.primary"),
  };
}

/** The requirements, marked as the form's value under `name` meets them. */
export function PasswordChecklist({ name }: { name: string }) {
  const { password, requirements, colorOf } = usePasswordRequirements(name);

  return (
    <>
      <Typography variant="body2" sx={{ mt: 6 }}>
        Your password must meet the minimum password requirements outlined below:
      </Typography>
      <Box component="ul" sx={{ m: 0, mt: 1, p: 0 }}>
        {requirements.map(({ label, value, match }) => (
          <Typography
            key={label}
            component="li"
            variant="body2"
            sx={{ display: "flex", alignItems: "center", gap: 1, color: colorOf(match) }}
          >
            {!password && <Circle color="action" sx={{ fontSize: 8, m: "4px" }} />}
            {password && match && <Check titleAccess="Met" sx={{ fontSize: 16 }} />}
            {password && !match && <Close titleAccess="Not met" sx={{ fontSize: 16 }} />}
            <span>{label}</span>
            <Box component="strong" sx={{ fontWeight: match ? 500 : 600 }}>
              {value}
            </Box>
          </Typography>
        ))}
      </Box>
    </>
  );
}
