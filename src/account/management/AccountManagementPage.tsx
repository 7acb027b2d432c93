/*
 * Lays out the account management tab: a heading, then the card for Keystead accounts and the
 * section for showroom systems, neither of which gets any props from here.
 */
import Stack from "@mui/material/Stack";
import { KeysteadAccountsCard } from "~/automation/keystead-accounts/KeysteadAccountsCard";
import { ShowroomSystemsSection } from "~/automation/showroom/ShowroomSystemsSection";
import { TabHeading } from "../TabHeading";

export function AccountManagementPage() {
  return (
    <>
      <TabHeading title="Account Management" description="Your customers' Keystead accounts, and what each of them needs." />
      <Stack spacing={3} sx={{ pb: 3 }}>
        <KeysteadAccountsCard />
        <ShowroomSystemsSection />
      </Stack>
    </>
  );
}
