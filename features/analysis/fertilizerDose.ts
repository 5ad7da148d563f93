interface Dose {
  amountMl: number
  drops: number
  teaspoons: number
  /** So strong that it may burn the roots. */
  burnWarning: boolean
}

/**
 * What a watering can needs, when the bottle says so many millilitres for so many litres of water. With an intensity of
 * 0.5 it is half as strong.
 */
export function computeFertilizerDose(
  doseMl: number,
  waterLitres: number,
  canMl: number,
  intensity: number,
): Dose {
  const mlPerLitre = doseMl / (waterLitres || 1)
  const amountMl = (canMl / 1000) * mlPerLitre * intensity
  return {
    amountMl,
    drops: Math.round(amountMl * 20),
    teaspoons: amountMl / 5,
    burnWarning: mlPerLitre * intensity > 3.5 && amountMl > 0,
  }
}
