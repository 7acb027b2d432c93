import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function ConfigurationTemplatesPage() {
  return <NotBuiltYet title="Configuration Templates" />;
}
