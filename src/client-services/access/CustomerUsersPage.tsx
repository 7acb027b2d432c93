import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function CustomerUsersPage() {
  return <NotBuiltYet title="Users" />;
}
