export function getValidationMessage(error?: { type?: string | number }) {
  if (error?.type === "pattern") return "This is invalid";
  if (error?.type === "required") return "This is a required field";
  return undefined;
}
