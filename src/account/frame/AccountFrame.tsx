/*
 * Frames the account section with the company title on top and a bar of route tabs below. Which
 * tabs exist depends on the user, two feature flags and the dealer verification; the current path
 * then decides which one names the document section. The bar appears only after the verification
 * has finished loading once, while the title does not wait for it.
 */
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { matchPath, useLocation } from "react-router";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitleEditable } from "~/ui/page/PageTitleEditable";
import { useDocumentSection } from "~/ui/page/useDocumentTitle";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { RouteTab } from "~/ui/tabs/RouteTab";
import { RouteTabs } from "~/ui/tabs/RouteTabs";
import { accountRoot } from "../accountAddress";
import { accountManagementTab, buildAccountTabs } from "./buildAccountTabs";
import { KeysteadCertifiedBadge } from "./KeysteadCertifiedBadge";
import { useCompanyNameEdit } from "./useCompanyNameEdit";

export function AccountFrame() {
  return (
    <BaseLayout page="account">
      <AccountPageTitle />
      <AccountTabs />
    </BaseLayout>
  );
}

/** Read-only: the company is renamed on its information card. */
function AccountPageTitle() {
  const { companyName, fullName, isMobile, isDealerVerified } = useCompanyNameEdit();
  return (
    <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2, py: 2 }}>
      <PageTitleEditable
        backArrow
        name="companyName"
        value={companyName}
        upperSubtitle={isMobile ? undefined : fullName}
        TextFieldElementProps={{ placeholder: "Company Name", slotProps: { htmlInput: { maxLength: 50 } } }}
      />
      {isDealerVerified && <KeysteadCertifiedBadge height={isMobile ? 20 : 45} />}
    </Stack>
  );
}

function AccountTabs() {
  const user = useUserDetails();
  const { pathname } = useLocation();
  const [isUINewAccountSection] = useSplitTreatment(FeatureFlag.uiNewAccountSection);
  const [hasShowroom] = useSplitTreatment(FeatureFlag.snowSubscriptionCodeScreen);
  const { dealerNotVerified, isLoadingDealerMapping } = useDealerVerification();

  // The pages read the mapping too. After a failure that is loading again, which must not take them off the screen.
  const [isWaiting, setIsWaiting] = useState(true);
  // This changes state during rendering, which React answers by rendering again at once. The check
  // of isWaiting ends the loop, and as nothing sets it back to true, the tabs stay up during later
  // loading.
  if (isWaiting && !isLoadingDealerMapping) setIsWaiting(false);

  // Ops users have a root of their own, so both the matching and the bar must use this value and
  // not a fixed path.
  const root = accountRoot(user.isOps);
  // matchPath compares up to the end of the pathname by default, so a deeper address matches only
  // if the tab's path has a wildcard.
  const isOpen = ({ path }: { path: string }) => Boolean(matchPath(`${root}/${path}`, pathname));
  // The account management tab needs both the flag and a dealer who is not marked as unverified.
  const tabs = buildAccountTabs({ user, isUINewAccountSection, shouldHaveAccountManagementTab: hasShowroom && !dealerNotVerified });
  // Stands before the early return because hooks have to run in the same order on each render. On
  // an address that belongs to no tab the label is undefined.
  useDocumentSection(tabs.find(isOpen)?.label);

  // Until the mapping is known, the tab list could include account management for a dealer who
  // turns out to be unverified, and the tab would then vanish.
  if (isWaiting) return <LinearProgress aria-label="Loading" />;
  // An unverified dealer has no tab for the account management, but the bar must leave its address alone.
  const defaultTab = hasShowroom && !user.isOps && isOpen(accountManagementTab) ? accountManagementTab : tabs[0];
  // The title lies outside this boundary, so it stays on the screen while something inside the
  // tabs is loading.
  return (
    <ScreenSuspense fallback={<LinearProgress aria-label="Loading" />}>
      <RouteTabs v2 replace rootPath={`${root}/*`} defaultTab={defaultTab.path}>
        {tabs.map(({ id, label, icon: Icon, path }) => (
          <RouteTab key={id} v2 to={path} label={label} aria-label={label} icon={<Icon />} sx={{ textTransform: "uppercase" }} />
        ))}
      </RouteTabs>
    </ScreenSuspense>
  );
}
