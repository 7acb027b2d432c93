/*
 * Draws the customer support page: two sections of contact cards and one of community links. The
 * contact directory fixes the titles, captions and their order, while the settings behind it
 * decide which phones, emails and links appear. Both contact sections pass their directory to one
 * component, which reads the settings, drops what is empty and draws the rest. No state is kept
 * here, so the settings are read again on each render.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Link from "@mui/material/Link";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { mailtoAddress } from "~/services/session/addresses";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { brandSupport, type Directory, globalSupport, readCommunityLinks, readContacts } from "./contactDirectory";

export function CustomerSupportPage() {
  return (
    <BaseLayout page="customer-support">
      <Stack sx={{ gap: 4, py: 3 }}>
        <PageTitle title="Customer Support" description="Let us know how we can help you." />
        <Divider />
        <GlobalSupportSection />
        <BrandSupportSection />
        <TechCommunitySection />
      </Stack>
    </BaseLayout>
  );
}

const GlobalSupportSection = () => <DirectorySection heading="Tessaly Global Support" directory={globalSupport} />;

const BrandSupportSection = () => <DirectorySection heading="Brand Support" directory={brandSupport} />;

function DirectorySection({ heading, directory }: { heading: string; directory: Directory }) {
  // Contacts are read before cards are dropped, so a title goes only when none of its contacts has
  // a phone or an email. United States holds two contacts and stays as long as one is filled;
  // Canada holds one and goes with it.
  const cards = Object.entries(directory)
    .map(([title, contacts]) => ({ title, contacts: readContacts(contacts) }))
    .filter(({ contacts }) => contacts.length > 0);
  // Without this the heading would stand over an empty grid.
  if (cards.length === 0) return null;

  // The dial link keeps only digits and plus signs, while the text shows the phone as it was set:
  // "+1 704 555 0100" links to tel:+17045550100. Titles and captions can serve as keys because
  // they are the property names of one object.
  return (
    <Section heading={heading}>
      {cards.map(({ title, contacts }) => (
        <SupportCard key={title} title={title}>
          {contacts.map(({ caption, phone, email }) => (
            <Stack key={caption} sx={{ alignItems: "flex-start", gap: 0.5 }}>
              <Typography variant="caption" color="textSecondary">
                {caption}
              </Typography>
              {phone && <Link href={`tel:${phone.replace(/[^\d+]/g, "")}`}>{phone}</Link>}
              {email && <Link href={mailtoAddress(email)}>{email}</Link>}
            </Stack>
          ))}
        </SupportCard>
      ))}
    </Section>
  );
}

function TechCommunitySection() {
  const links = readCommunityLinks();
  // The links share a single card, so the section goes only when all of them are unset.
  if (links.length === 0) return null;
  return (
    <Section heading="Tech Community">
      <SupportCard title="Browse the Community">
        <Stack sx={{ alignItems: "flex-start", gap: 1 }}>
          {links.map(({ label, address }) => (
            <Link key={label} href={address}>
              {label}
            </Link>
          ))}
        </Stack>
      </SupportCard>
    </Section>
  );
}

/**
 * The column template starts at the md width; below it the grid falls back to one column and the
 * cards stack.
 */
function Section({ heading, children }: { heading: string; children: ReactNode }) {
  return (
    <section>
      <Typography variant="h2" sx={{ mb: 2 }}>
        {heading}
      </Typography>
      <Box sx={{ display: "grid", gridTemplateColumns: { md: "1fr 1fr" }, gap: 3 }}>{children}</Box>
    </section>
  );
}

/**
 * The heading must stay a direct child of the Paper, since the test finds a card's links through
 * the heading's parent element. It is an h3 that looks like an h5, to rank below the section's h2.
 */
function SupportCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Paper variant="outlined" data-testid="customer-support-card" sx={{ minHeight: 150, p: 3 }}>
      <Typography variant="h5" component="h3" sx={{ mb: 2 }}>
        {title}
      </Typography>
      <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 6, rowGap: 2, overflowWrap: "anywhere" }}>
        {children}
      </Stack>
    </Paper>
  );
}
