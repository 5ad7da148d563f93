import { SignInCard } from './SignInCard.tsx'

/** The app's page while nobody is signed in. */
export default function OnboardingScreen() {
  return (
    <main className="absolute inset-0 overflow-y-auto bg-[radial-gradient(circle_at_15%_0%,rgb(from_var(--color-pak_GreenLight02Color)_r_g_b/0.35),transparent_55%),radial-gradient(circle_at_100%_100%,rgb(from_var(--color-pak_YellowLight05Color)_r_g_b/0.18),transparent_50%)]">
      <SignInCard />
    </main>
  )
}
