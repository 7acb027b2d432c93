import { useEffect, useMemo, useState } from "react";
import { useLocation } from "react-router";
import { failureStatus, UNREACHABLE_TEXT } from "~/services/failure";
import { watchSessionToken } from "~/services/session/endSession";
import { UserContext, type UserDetails } from "~/services/session/UserContext";
import { companiesApi } from "~/services/slices/companies.slice";
import { useGetUsersMydetailsV1Query, userApi } from "~/services/slices/user.slice";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { useLoadedModule } from "~/ui/routing/useLoadedModule";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { openAhead } from "./openAhead";
import { ServiceStatusLink } from "./shell/status/ServiceStatusLink";
import { useServiceStatus } from "./shell/status/useServiceStatus";

const loadSignedInShell = () => import("./shell/SignedInShell");
const UnauthenticatedShell = lazyScreen(() => import("~/auth/UnauthenticatedShell"), "UnauthenticatedShell");

/** Signing in and out both reload the page, so the token is looked for once. A failed read leaves it stored. */
function useSessionBootstrap(): [isLoading: boolean, user: UserDetails | undefined] {
  const [mayHaveSession, setMayHaveSession] = useState(() => Boolean(localStorage.getItem(LocalStorageKey.accessToken)));
  const { isLoading, isError, error, data } = useGetUsersMydetailsV1Query(undefined, { skip: !mayHaveSession });
  // A switch of environment empties the cache; a read that was still wanted would take this token to the other service.
  if (mayHaveSession && isError && !data) setMayHaveSession(false);

  // Without a word the sign-in page would look like a session that has ended. One that has says so itself.
  const isUnreachable = isError && !data && failureStatus(error) !== 401;
  const [wasUnreachable, setWasUnreachable] = useState(false);
  if (isUnreachable && !wasUnreachable) setWasUnreachable(true);
  const { enqueueErrorSnackbar } = useSnackbar();
  useEffect(() => {
    if (wasUnreachable) enqueueErrorSnackbar(UNREACHABLE_TEXT);
  }, [wasUnreachable, enqueueErrorSnackbar]);
  return [isLoading, data];
}

export function App() {
  const [isLoading, user] = useSessionBootstrap();
  const session = useMemo(() => ({ user }), [user]);

  return (
    <UserContext value={session}>
      {isLoading || user ? (
        <SignedInStart user={user} />
      ) : (
        <ScreenSuspense fallback="...">
          <SignedOutStart />
        </ScreenSuspense>
      )}
    </UserContext>
  );
}

function SignedOutStart() {
  const [, showStatusLink] = useServiceStatus();
  return <UnauthenticatedShell status={showStatusLink ? <ServiceStatusLink /> : undefined} />;
}

/** Fetches the shell's code and all that needs only the token while the user's details are still on their way. */
function SignedInStart({ user }: { user?: UserDetails }) {
  // Not `lazy`: React would hold its waiting view for 300 ms, even with the module at hand.
  const shell = useLoadedModule(loadSignedInShell);
  userApi.endpoints.getUsersPreferencesV1.useQuerySubscription();
  companiesApi.endpoints.getCompaniesV1.useQuerySubscription({});
  useEffect(watchSessionToken, []);
  const [firstPath] = useState(useLocation().pathname);
  useEffect(() => openAhead(firstPath), [firstPath]);

  if (!user) return <LoadingScreen />;
  if (shell.status === "loading") return "...";
  if (shell.status === "failed") return <ReadFailure text="Velmora could not be loaded." onReload={shell.reload} />;
  return <shell.module.SignedInShell userData={user} />;
}
