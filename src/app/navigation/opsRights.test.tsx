/*
 * Proves that each ops right adds exactly one link, in the drawer, the flyout and the icon bar
 * alike. Each case renders a menu twice, without rights and with a single one, and compares the
 * link targets.
 */
import { screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { describe, expect, it } from "vitest";
import { RoutePath } from "~/services/session/RoutePath";
import { UserContext } from "~/services/session/UserContext";
import { type SessionRecord, UserDetailsContext } from "~/services/session/UserDetailsContext";
import { withFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { OpsNavMenu } from "./drawer/OpsNavMenu";
import { BarContent } from "./older/BarContent";
import { OpsFlyoutMenu } from "./older/OpsFlyoutMenu";

const ops = RoutePath.ops.children;

/**
 * Three rights lead to the same account page, since any one of them is enough to manage users.
 */
const inEveryMenu = {
  canApproveKTDriver: ops.approveKTDriver,
  canSubmitKTDriver: ops.submitKTDriver,
  canManageSubscriptions: ops.subscriptions,
  canManageOpsUsers: ops.account,
  canManageKeysteadUsers: ops.account,
  canManageHalcyraUsers: ops.account,
  canSearchDealers: ops.searchDealers,
  canGenerateActivationLink: ops.generateActivationLink,
  canMergeDealers: ops.mergeDealers,
  canChangePartnerOfRecord: ops.transferLocation,
  canRevokePkiCertificate: ops.revokeCertificate,
  canUseDeviceTypeFirmwareTool: ops.queueProAppUpdate,
  canUpdateDeviceEnvironment: ops.changeCloudServerUrl,
};

async function targetsOf(menu: ReactNode, rights: object) {
  // Only the fields that matter here are given; the cast stands in for the rest of the record.
  const user = { isOps: true, ...rights } as SessionRecord;
  // The user goes into both contexts, so a menu finds the same rights whichever one it reads. The
  // flags matter too: the flyout's certificate link, for instance, needs the second-phase flag
  // besides its right.
  const { unmount } = renderInApp(
    <UserContext value={{ user }}>
      <UserDetailsContext value={user}>{withFlags(menu)}</UserDetailsContext>
    </UserContext>,
  );
  const targets = (await screen.findAllByRole("link")).map((link) => link.getAttribute("href"));
  // Taken down before the next render, or the links of both menus would be found together.
  unmount();
  return targets;
}

// Manual entry is expected in the drawer and the icon bar only; the flyout has no link to it.
describe.each([
  {
    name: "the drawer",
    menu: <OpsNavMenu isMobile={false} />,
    links: {
      ...inEveryMenu,
      canPrepopulateCvm: ops.manualEntry,
    },
  },
  { name: "the flyout", menu: <OpsFlyoutMenu setIsMenuOpen={() => {}} />, links: inEveryMenu },
  { name: "the icon bar", menu: <BarContent isOps />, links: { ...inEveryMenu, canPrepopulateCvm: ops.manualEntry } },
])("$name", ({ menu, links }) => {
  it.each(Object.entries(links))("%s adds %s and nothing else", async (right, path) => {
    // Links shown without any right, such as the user settings, are subtracted below.
    const forEveryone = await targetsOf(menu, {});
    const withRight = await targetsOf(menu, { [right]: true });
    // The expected path gets a "#" because the app's links are hash addresses.
    expect(withRight.filter((target) => !forEveryone.includes(target))).toEqual([`#${path}`]);
  });
});
