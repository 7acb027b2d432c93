import { Suspense, useMemo, useState } from "react";
import { UserContext, type UserDetails } from "~/services/session/UserContext";
import { useGetUsersMydetailsV1Query } from "~/services/slices/usersMydetailsV1.slice";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const SignedInShell = lazyScreen(() => import("./shell/SignedInShell"), "SignedInShell");
const UnauthenticatedShell = lazyScreen(() => import("~/auth/UnauthenticatedShell"), "UnauthenticatedShell");

/** Signing in and out both reload the page, so the token is looked for once. A failed read leaves it stored. */
function useSessionBootstrap(): [isLoading: boolean, user: UserDetails | undefined] {
  const [hasToken] = useState(() => Boolean(localStorage.getItem(LocalStorageKey.accessToken)));
  const { isLoading, data } = useGetUsersMydetailsV1Query(undefined, { skip: !hasToken });
  return [isLoading, data];
}

export function App() {
  const [isLoading, user] = useSessionBootstrap();
  const session = useMemo(() => ({ user }), [user]);
  if (isLoading) return <LoadingScreen />;

  return (
    <UserContext value={session}>
      <Suspense fallback="...">{user ? <SignedInShell userData={user} /> : <UnauthenticatedShell />}</Suspense>
    </UserContext>
  );
}
