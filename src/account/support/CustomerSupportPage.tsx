import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function CustomerSupportPage() {
  return <NotBuiltYet title="Customer Support" />;
}
