import type { UserDetails } from "~/services/session/UserContext";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";

export function SignedInShell({ userData }: { userData: UserDetails }) {
  return <GeneratedRoutes config={[{ path: "*", element: <h1>Signed in as {userData.username}</h1> }]} />;
}
