/**
 * Holds the password conditions in two forms: separate tests for the checklist, and form rules
 * that block submission. The bounds are also written out in the label, the messages and the
 * pattern, so a change here must be made there too.
 */
const MIN_LENGTH = 8;
const MAX_LENGTH = 64;

export const passwordRequirements: { label: string; value: string; test: (password: string) => boolean }[] = [
  { label: "Password length:", value: "8 - 64 characters", test: ({ length }) => length >= MIN_LENGTH && length <= MAX_LENGTH },
  { label: "Uppercase:", value: "1 character", test: (password) => /[A-Z]/.test(password) },
  { label: "Lowercase:", value: "1 character", test: (password) => /[a-z]/.test(password) },
  { label: "Numbers:", value: "1 character", test: (password) => /\d/.test(password) },
  { label: "Special characters:", value: "1 character", test: (password) => /[^A-Za-z\d]/.test(password) },
];

/**
 * If not required, `required` is false, and react-hook-form skips the length and pattern rules for
 * an empty value. The lookaheads accept the kinds of character in any order.
 */
export const passwordRules = (required: boolean) => ({
  required: required && "Password is required.",
  minLength: { value: MIN_LENGTH, message: "Password must be at least 8 characters." },
  maxLength: { value: MAX_LENGTH, message: "Password must not exceed 64 characters." },
  pattern: {
    value: /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(?=.*[^A-Za-z\d]).{8,64}$/,
    message: "The password must meet the minimum requirements below.",
  },
});
